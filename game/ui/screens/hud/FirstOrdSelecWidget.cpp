/*
 * Shows a menu of cards that lead to the rankings or to the pages of the shop. SetShowWindowID
 * chooses the menu and has to come first, since _typeWin decides which entries exist and what a
 * card opens. UpdateItemsView numbers the cards in the order of GetEntries, and ShowIndexWindow
 * and HasNews take such a number. The order of the entries therefore has to agree with
 * kRankingTabs and kBattleTicket.
 */
#include "game/ui/screens/hud/FirstOrdSelecWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/events/BattleTicketData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/NetMessageContext.h"
#include "game/net/requests/BattleTicketRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/hud/FirstSelSlot.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"

#include <algorithm>

static const engine::Declares<FirstOrdSelecWidget, WidgetBaseEx> declaredFirstOrdSelecWidget(
    "FirstOrdSelecWidget", [](auto& type) {
      type.Field("ItemUiGrid", &FirstOrdSelecWidget::ItemUiGrid);
      type.Operation("OnClickClose", &FirstOrdSelecWidget::OnClickClose);
      type.Operation("OnNavigateBack", &FirstOrdSelecWidget::OnClickClose);
    });

// Indexed by the value of FirstLevelEnum. Index 0 has no title, and no text is looked up for it.
constexpr const char* kTitles[] = {"", "Title_Ranking", "Hud_StoreButton"};
// Runs parallel to kRank in GetEntries: the card at index 1, "FameHall_Title", opens FameHall. A
// ranking added to one list needs its partner at the same place in the other.
constexpr UIRankingTab kRankingTabs[] = {UIRankingTab::Fame, UIRankingTab::FameHall, UIRankingTab::DailyRanking,
                                         UIRankingTab::EncasementMonth, UIRankingTab::prosperity};
// Index of the season's pass, the last entry of the shop's menu.
constexpr int kBattleTicket = 3;

// Without meta information the game does not count as a closed beta.
static bool IsClosedBeta() { return GameManager::EntryMeta && GameManager::EntryMeta->CBT; }
// May be null, so callers check it before they read the season.
static const BattleTicketData* GetTicket() { return DataManager::Instance().BattleTicketData.get(); }

// The spans refer to static arrays and stay valid after the return. Whatever is neither Rank nor
// NONE gets a menu of the shop.
std::span<const FirstOrdSelecWidget::Entry> FirstOrdSelecWidget::GetEntries(FirstLevelEnum window) {
  static constexpr Entry kRank[] = {{"Category_Title_01", "FameRanking_Title"},
                                    {"Category_Title_02", "FameHall_Title"},
                                    {"Category_Title_03", "Ranking_Week"},
                                    {"Category_Title_04", "Title_Packaging_Leaderboard_01"},
                                    {"Category_Title_05", "Title_Prosperity_Leaderboard_01"}};
  static constexpr Entry kShop[] = {{"Category_Title_06", "Event_Category_Event"},
                                    {"Category_Title_07", "Resources_Tips"},
                                    {"Category_Title_10", "Advertisement_Tips"},
                                    {"Regular_Rewards_01", "BattleTicket_Title"}};
  static constexpr Entry kBetaShop[] = {{"Category_Title_07", "Resources_Tips"}};
  if (window == FirstLevelEnum::Rank) return kRank;
  if (window == FirstLevelEnum::NONE) return {};
  if (IsClosedBeta()) return kBetaShop;
  bool isTicketOpen = GetTicket() && GetTicket()->TicketIsOpen;
  // The pass is last, so leaving it out does not change the index of another card. Without ticket
  // data it is left out too.
  return std::span(kShop).first(isTicketOpen ? 4 : kBattleTicket);
}

void FirstOrdSelecWidget::Start() { SetupViewTransform(object->Find("Child")); }

void FirstOrdSelecWidget::SetShowWindowID(int index) {
  // Any other index leaves the current menu as it is.
  if (index < 0 || index >= std::ssize(kTitles)) return;
  _typeWin = static_cast<FirstLevelEnum>(index);
  std::string title = index == 0 ? "" : StringUtil::GetUIString(kTitles[index]);
  object->At<engine::Label>("Child/Title/Label")->text = title;
  UpdateItemsView();
}

void FirstOrdSelecWidget::UpdateItemsView() {
  auto entries = GetEntries(_typeWin);
  // The frame is as wide as the cards need, up to the width of the screen. A few cards are centred in it.
  struct Room {
    float frame, panel;
  };
  // One row for each number of cards from 0 to 3, and the last row for four or more. Three cards
  // get a frame of 972 and a panel at 91. On a screen 1000 wide, that frame shrinks to 1000 - 30 =
  // 970.
  constexpr Room kRooms[] = {{662, 400}, {662, 400}, {662, 246}, {972, 91}, {1110, 16}};
  const Room& room = kRooms[std::min(entries.size(), std::size(kRooms) - 1)];
  constexpr float kMargin = 30;
  float width = std::min(room.frame, static_cast<float>(WidgetManager::Instance().GetWidth()) - kMargin);
  object->At<engine::Widget>("Child/Frame")->SetWidth(width);
  if (entries.size() > 3) {
    // More than three cards scroll within the frame, which is narrower on a narrow screen.
    engine::Panel* view = ItemUiGrid->m_ReuseScrollView->GetPanel();
    // Five cards on a wide screen have a frame of 1110, so the clipped area is 1080 wide and the
    // grid starts at -540, half of that to the left. The grid is placed after the new clip size is
    // set, because it is computed from it.
    view->clipSize = {width - kMargin, view->clipSize->y};
    engine::Vector3 start = ItemUiGrid->object->LocalPosition();
    ItemUiGrid->object->SetLocalPosition({-view->clipSize->x / 2, start.y, start.z});
  }

  std::vector<std::shared_ptr<FirstMenuCellData>> cells;
  int index = 0;
  for (const Entry& entry : entries) {
    cells.push_back(std::make_shared<FirstMenuCellData>(index++, entry.image, entry.title));
  }
  ItemUiGrid->Fill(cells);
  engine::SceneObject* panel = object->Find("Child/Panel");
  panel->SetLocalPosition({room.panel, panel->LocalPosition().y, panel->LocalPosition().z});
}

bool FirstOrdSelecWidget::HasNews(int index) const {
  // Only the card of the pass can have news, and only in the menu of the shop. In the menu of
  // rankings, index 3 is an ordinary card.
  return _typeWin == FirstLevelEnum::Shop && index == kBattleTicket && GetTicket() && GetTicket()->ShowMainRedNode();
}

void FirstOrdSelecWidget::OnClickClose() {
  if (auto* hud = WidgetManager::Instance().Get<MainHUDWidget>()) hud->UpdateNewFameRanking(false);
  UIManager::Instance().ChangeToBasicState();
}

void FirstOrdSelecWidget::ShowIndexWindow(int index) const {
  // The entries are determined afresh. If the season has closed since the cards were made, index 3
  // is now out of range and a tap on the pass does nothing.
  if (index < 0 || index >= std::ssize(GetEntries(_typeWin))) return;
  if (_typeWin == FirstLevelEnum::Rank) {
    UIRankingTab tab = kRankingTabs[index];
    UIManager::Instance().ChangeToGUIView<RankingWidget>(
        [tab](RankingWidget& widget) { widget.ShowRankingOfType(tab); });
  } else if (index == kBattleTicket) {
    ShowBattleTicket();
  } else {
    // The only card of the beta menu has index 0, but it stands for the page that has index 1 in
    // the full menu.
    ShowShopPage(IsClosedBeta() ? 1 : index);
  }
}

void FirstOrdSelecWidget::ShowShopPage(int index) {
  UIManager::Instance().ChangeToBasicState();
  // The job gets a copy of the index and uses nothing of this widget, whose screen is left before
  // the job is pushed.
  JobHelper::Push([index] { NewAllShopWidget::Open(index); });
}

void FirstOrdSelecWidget::ShowBattleTicket() {
  // Also requests the season's settings if they are missing or the season is over. The next one may have begun.
  if (!GetTicket() || ServerNow() >= GetTicket()->EndAt) {
    NetworkHelper::SendGetGetBattleTicketCfgReq();
  }
  // The shop opens only when this request succeeds, and it does not wait for the settings
  // requested above. The check is taken now and asked when the answer comes, so a player who has
  // moved on is not pulled into the shop.
  NetworkHelper::SendGetBattleTicketInfoReq()->OnSuccess([isStillHere = UIManager::Instance().StillHere()] {
    if (isStillHere()) NewAllShopWidget::Open(kBattleTicket);
  });
}
