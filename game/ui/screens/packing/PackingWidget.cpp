/*
 * Lists the wallet's tokens of one kind, page by page, and keeps one of them selected for the info
 * view. Choosing a tab or refreshing leads through Fetch() to AskForPage(), and once the request
 * has ended, ShowPage() rebuilds the list from the tokens that PackingManager holds. Two numbers
 * track the tabs: askedTab_ is the one requested last, curTabIndex the one whose tokens are in the
 * list. They differ while another tab is loading. Notifications from PackingManager redraw the
 * list or request it again while the screen is shown.
 */
#include "game/ui/screens/packing/PackingWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/LandMetaData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/NetMessageContext.h"
#include "game/services/PackingManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TPressGuard.h"
#include "game/ui/framework/dialogs/Farewell.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/packing/PackingWidgetSlot.h"
#include "game/ui/screens/shared/WalletAddressText.h"
#include "schema/wire/Nft.h"

#include <algorithm>
#include <optional>

using engine::SceneObject;

static const engine::Declares<PackingWidget, PopupBaseType1> declaredPackingWidget("PackingWidget", [](auto& type) {
  type.Field("infoView", &PackingWidget::infoView);
  type.Field("tabViewTrans", &PackingWidget::tabViewTrans);
  type.Field("itemGrid", &PackingWidget::itemGrid);
  type.Field("noneNTFTips", &PackingWidget::noneNTFTips);
  type.Field("OpenPackingButton", &PackingWidget::OpenPackingButton);
  type.Field("UnPackingButton", &PackingWidget::UnPackingButton);
  type.Field("PackingInfoButton", &PackingWidget::PackingInfoButton);
  type.Field("closeButton", &PackingWidget::closeButton);
  type.Field("walletAddressLabel", &PackingWidget::walletAddressLabel);
  type.Operation("OnClickTab", &PackingWidget::OnClickTab);
  type.Operation("OnClickRefresh", &PackingWidget::OnClickRefresh);
  type.Operation("OnClickInfoBtn", &PackingWidget::OnClickInfoBtn);
  type.Operation("OnClickUnPacking", &PackingWidget::OnClickUnPacking);
  type.Operation("OnClickSell", &PackingWidget::OnClickSell);
  type.Operation("OnClickUnSell", &PackingWidget::OnClickUnSell);
  type.Operation("OnClickStarFramSell", &PackingWidget::OnClickStarFramSell);
  type.Operation("OnClickStopWorking", &PackingWidget::OnClickStopWorking);
  type.Operation("OnClickOpenPacking", &PackingWidget::OnClickOpenPacking);
  type.Operation("OnClickWallet", &PackingWidget::OnClickWallet);
  type.Operation("OnClickTrade", &PackingWidget::OnClickTrade);
  type.Operation("OnClickClose", &PackingWidget::OnClickClose);
  type.Operation("OnNavigateBack", &PackingWidget::OnClickClose);
});

void PackingWidget::Start() {
  SetupViewTransform(object->At("Child"));
  walletAddressLabel->text = WalletAddressText(DataManager::Instance().Account->WalletAddress);
  viewTransform->At("Wallet/icon")->SetActive(!GameManager::EntryMeta->HideORV);
  // Hidden until RefreshView() knows that the list really is empty, so the hint does not appear
  // while the first page is loading.
  noneNTFTips->SetActive(false);
  RefreshInfoView(nullptr);
  PackingManager::Instance().StartWaitNextPackingCheck(true);
  UnPackingButton->DrawDuration();
}

void PackingWidget::OnUpdateView() {
  PackingManager& tokens = PackingManager::Instance();
  // The order matters: RefreshView() makes new cells and sets curSelectItem anew. If the selected
  // token is no longer in the list, the info view is then hidden.
  auto redraw = [this] {
    RefreshView(curTabIndex, true);
    RefreshInfoView(curSelectItem ? curSelectItem->data : nullptr);
  };
  // The first notification is skipped, because RefreshTabView() below loads the list anyway.
  tokens.TokensChangedAt.Skip(1).Subscribe(redraw).EndWith(whileShown);
  // Requests askedTab_ and not curTabIndex, so that a tab the player has just chosen is not
  // dropped for the one still in the list.
  tokens.TokensOutdatedAt.Skip(1).Subscribe([this] { OnViewDataTopUpdate(askedTab_); }).EndWith(whileShown);
  RefreshTabView(std::to_string(curTabIndex));
}

// ---- Tabs and pages

void PackingWidget::OnClickTab(SceneObject* tab) { RefreshTabView(tab->Name()); }

void PackingWidget::RefreshTabView(std::string_view tabName) {
  int tab = std::stoi(std::string(tabName));
  // Marks the tab before its tokens have arrived. If the request fails, AskForPage() moves the
  // mark back.
  GUIUtil::MarkChosen(*tabViewTrans, tab);
  OnViewDataTopUpdate(tab);
}

void PackingWidget::OnViewDataTopUpdate(int tab) { Fetch(tab, Choice::First); }

void PackingWidget::Fetch(int tab, Choice choice) {
  askedTab_ = tab;
  // The tab and the choice are captured by value, so every page that is asked for through this
  // function belongs to the same tab, even if askedTab_ changes later.
  pages_.Begin(PackingManager::PageSzie, [=, this](int page) {
    AskForPage(tab, page, choice);
    return true;
  });
}

void PackingWidget::AskForPage(int tab, int page, Choice choice) {
  WaitingStart();
  // Shared by the two callbacks below. The answer writes the number of tokens into it, and the end
  // of the request reads it. If it is still empty then, the request has failed.
  auto total = std::make_shared<std::optional<std::int32_t>>();
  // Called when the request has ended, because only then can the same page be requested again.
  auto end = [=, this] {
    constexpr int kSize = PackingManager::PageSzie;
    // Rounds up to whole pages. If a page held 20 tokens, 41 tokens would give (41 + 19) / 20 = 3
    // pages, and 0 tokens would give 0.
    bool isWanted = *total && pages_.Take((**total + kSize - 1) / kSize);
    if (!*total) pages_.Fail();
    // If a request is still running at this point, the wait panel and the tab mark are left for
    // the end of that one.
    if (pages_.IsAsking()) return;
    WaitingEnd();
    if (isWanted) return ShowPage(tab, page, choice);
    GUIUtil::MarkChosen(*tabViewTrans, askedTab_ = curTabIndex);  // the tab whose tokens are still in the list
  };
  auto keep = GOAction<std::int32_t>::New(object)->OnLive([total](std::int32_t tokens) { *total = tokens; });
  PackingManager::Instance()
      .GetNFTInfoList(page == 1, static_cast<Kivra::ItemType>(tab), page, keep)
      ->Releasing(NetworkHelper::Guard(engine::Guarded(this, end)));
}

void PackingWidget::ShowPage(int tab, int page, Choice choice) {
  RefreshView(tab, page == 1);
  // Further pages only make the list longer. The selection stays as RefreshView() has carried it
  // over.
  if (page > 1) return;
  // If the player has already selected a token, it stays selected.
  if (choice == Choice::Kept || curSelectItem) return OnClickItem(curSelectItem);
  const auto& cells = itemGrid->Items();
  // This is false for an empty list too, so front() is never called without a cell.
  bool hasReady = std::ranges::any_of(cells, [](auto& cell) {
    return static_cast<PackingItemData&>(*cell).data->PackBoxStatus != Kivra::PackBoxStatus::Packing;
  });
  OnClickItem(hasReady ? std::static_pointer_cast<PackingItemData>(cells.front()) : nullptr);
}

void PackingWidget::OnClickRefresh() {
  constexpr double kCoolDown = 5;
  // A click does nothing while a page is loading or within 5 seconds of the last accepted click,
  // measured in server time. Choice::Kept then prevents the first token from being selected when
  // none was.
  if (pages_.IsAsking() || ServerNow() < curRefreshTime) return;
  curRefreshTime = ServerNow().AddSeconds(kCoolDown);
  Fetch(curTabIndex, Choice::Kept);
}

void PackingWidget::OnUpdateState() {
  // This is the condition of OnClickRefresh() turned round. Change both together, or the button
  // will look enabled when a click does nothing.
  viewTransform->At<TButtonEnabler>("refreshBtn")->enableButton = !pages_.IsAsking() && ServerNow() >= curRefreshTime;
}

void PackingWidget::WaitingStart() { object->At<TWaitPanel>("Child/IAPWaitPanel")->Play(); }
void PackingWidget::WaitingEnd() { object->At<TWaitPanel>("Child/IAPWaitPanel")->Stop(); }

// ---- The list

// Returns false if the token stands for a master, an elf or a land that the player does not have in the game.
bool PackingWidget::FitsThePlayer(const PackingBoxItemData& token) const {
  const MyAvatarData& me = Me();
  switch (token.packType) {
    case PackType::Master:
      return me.MasterData->Find(token.sid) != nullptr;
    case PackType::Elf:
      return me.ElfPetDic.Find(token.sid) != nullptr;
    case PackType::Land:
      return LandMetaData::FindLand(token.sid) != nullptr;
    default:
      return true;
  }
}

void PackingWidget::RefreshView(int tab, bool reposition) {
  curTabIndex = tab;
  if (tab != 0) noneNTFTips->SetLocalPosition({});  // a little lower, and also on the first tab from then on
  auto tokens = PackingManager::Instance().GetDataListByType(static_cast<Kivra::ItemType>(tab));
  // A single token that does not fit is enough to give up: the farewell is shown, and the old
  // cells and selection are left as they are.
  if (!std::ranges::all_of(tokens, [this](auto& token) { return FitsThePlayer(*token); })) {
    return ShowFarewell("Packing_DataErrorTips");
  }

  // Every call makes new cells, so the selection is carried over by comparing tokens and not
  // cells. Both the contract address and the token ID must match, because a token ID is unique
  // only within its contract. If no token matches, nothing is selected.
  auto selected = std::exchange(curSelectItem, nullptr);
  std::vector<std::shared_ptr<PackingItemData>> cells;
  for (auto& token : tokens) {
    auto cell = cells.emplace_back(std::make_shared<PackingItemData>(token));
    bool isSame = selected && selected->data->contractAddress == token->contractAddress &&
                  selected->data->tokenID == token->tokenID;
    // If the same token is listed twice, only its first cell is selected, which keeps
    // curSelectItem the only cell with the flag.
    if (!isSame || curSelectItem) continue;
    cell->selected = true;
    curSelectItem = cell;
  }
  if (!cells.empty()) cells.back()->isLastData = true;
  // Kept leaves the player where they have scrolled to when a further page is added.
  itemGrid->Fill(cells, reposition ? UIReuseGrid::Place::Start : UIReuseGrid::Place::Kept);
  noneNTFTips->SetActive(cells.empty());
}

// The cell may be the one already selected: its flag is cleared and set again, and the info view
// is redrawn. That is how ShowPage() refreshes the details of a kept selection.
void PackingWidget::OnClickItem(std::shared_ptr<PackingItemData> cell) {
  if (curSelectItem) {
    curSelectItem->selected = false;
    itemGrid->UpdateItem(curSelectItem->Index);
  }
  curSelectItem = std::move(cell);
  if (curSelectItem) {
    curSelectItem->selected = true;
    itemGrid->UpdateItem(curSelectItem->Index);
  }
  RefreshInfoView(curSelectItem ? curSelectItem->data : nullptr);
}
