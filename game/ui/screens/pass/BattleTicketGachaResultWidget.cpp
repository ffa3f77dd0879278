/*
 * Spends lottery tickets and shows the prizes won. Draw checks the ticket count and sends the paid
 * request, and its answer goes to Open, which waits, restarts the screen if it is already
 * expanded, or switches to it. The prizes are held in Rewards while the box plays.
 * BattleTicketGachaBox::Play then calls OnSetItems, which turns Rewards into list cells and brings
 * back the buttons for another draw. Rewards must therefore be set before the box finishes.
 */
#include "game/ui/screens/pass/BattleTicketGachaResultWidget.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/BattleTicketData.h"
#include "game/net/requests/BattleTicketRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/pass/BattleTicketWidget.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "schema/design/BattleTicket.h"
#include "schema/wire/BattleTicket.h"

using engine::Vector3;

static const engine::Declares<BattleTicketGachaResultSlot, UIReuseScrollViewCell> declaredBattleTicketGachaResultSlot(
    "BattleTicketGachaResultSlot", [](auto& type) {
      type.Field("Icon", &BattleTicketGachaResultSlot::Icon);
      type.Field("Count", &BattleTicketGachaResultSlot::Count);
    });
static const engine::Declares<BattleTicketGachaResultWidget, PopupBaseType1> declaredBattleTicketGachaResultWidget(
    "BattleTicketGachaResultWidget", [](auto& type) {
      using Screen = BattleTicketGachaResultWidget;
      type.Field("List", &Screen::List);
      type.Field("ButtonPanel", &Screen::ButtonPanel);
      type.Field("gachaBox", &Screen::_gachaBox);
      type.Operation("OnItemActiveAmt", &Screen::OnItemActiveAmt);
      type.Operation("OnClickOneLottery", &Screen::OnClickOneLottery);
      type.Operation("OnClickAllLottery", &Screen::OnClickAllLottery);
      type.Operation("OnClickClose", &Screen::OnClickClose);
    });
static const engine::Declares<BattleTicketGachaBox> declaredBattleTicketGachaBox(
    "BattleTicketGachaBox", [](auto& type) {
      type.Field("widget", &BattleTicketGachaBox::widget);
      type.Field("animation", &BattleTicketGachaBox::animation);
    });

void BattleTicketGachaResultSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto data = std::dynamic_pointer_cast<BattleTicketGachaResultCellData>(cellData);
  // Cell data of another type leaves the slot showing its former prize.
  if (!data) return;
  Icon->texture = BattleTicketData::GetTextureByKindType(data->Reward->Type(), data->Reward->StuffID());
  Count->text = std::to_string(data->Reward->Count());
}

void BattleTicketGachaResultWidget::Draw(std::int32_t tickets) {
  if (UIManager::Instance().CurrentViewWidgetID().empty()) return;  // the screen with the button is closing
  // Checked before the request is made, so a draw of 10 with 9 tickets ends in the message and
  // sends nothing.
  if (DataManager::Instance().BattleTicketData->LotteryTicketCount() < tickets) {
    return AskPlayer::Okay(StringUtil::GetUIString("BattleTicket_Lottery_NoTicketCountTips"));
  }
  auto draw = NetworkHelper::Pay([=] { return NetworkHelper::SendGetBattleTicketGachaReq(tickets); });
  draw->OnSuccess([draw] {
    // A payload of another type opens nothing.
    if (auto ack = std::dynamic_pointer_cast<Kivra::GetBattleTicketGachaAck>(draw->Payload)) {
      Open(ack->BattleTicketGachaRewardList());
    }
  });
}

void BattleTicketGachaResultWidget::Open(Prizes rewards, bool isLate) {
  // If the player has left the lottery and is busy with something else by now, the prizes are shown afterwards.
  const UIManager& ui = UIManager::Instance();
  const std::string& current = ui.CurrentViewWidgetID();
  // Coming from the shop or from this screen itself counts as still being at the lottery, so the
  // prizes open even when the HUD would not allow it. A late call loses this exception and depends
  // on HudCanOpenUI alone.
  bool isAtLottery = !isLate && (current == kID || current == NewAllShopWidget::kID);
  if (!ui.HudCanOpenUI() && !isAtLottery) {
    // Each retry passes isLate as true and may schedule another, so the prizes stay in the
    // captured copy until the HUD is free.
    TimerManager::Instance().RunAfter(1, [rewards] { Open(rewards, true); });
    return;
  }
  auto* shown = WidgetManager::Instance().Get<BattleTicketGachaResultWidget>();
  // An expanded screen is reused: drawing again from its own buttons replays the box instead of
  // changing the view.
  if (shown && shown->IsExpanded()) return shown->GachaBoxEffectRestart(std::move(rewards));
  UIManager::Instance().ChangeToGUIView<BattleTicketGachaResultWidget>(
      [rewards](BattleTicketGachaResultWidget& view) { view.Rewards = rewards; });
}

void BattleTicketGachaResultWidget::Start() { SetupViewTransform(object->At("Child")); }

// The draw buttons stay hidden until OnSetItems, so the player can't start another draw here while
// the box is opening.
void BattleTicketGachaResultWidget::OnUpdateView() { ButtonPanel->SetActive(false); }

engine::Routine BattleTicketGachaBox::Play() {
  // Gives the box 2 seconds to open before the prizes appear.
  co_yield engine::WaitForSeconds(2);
  widget->OnSetItems();
}

void BattleTicketGachaResultWidget::OnSetItems() {
  constexpr int kLine = 1050, kCell = 210;
  bool isSingle = Rewards.size() == 1;
  // A line of 1050 holds five cells of 210. A single prize gets the full 1050 instead, which lets
  // it sit in the middle.
  List->m_cellWidth = isSingle ? kLine : kCell;
  List->m_ReuseScrollView->contentPivot = isSingle ? engine::Pivot::Center : engine::Pivot::Top;
  std::vector<std::shared_ptr<BattleTicketGachaResultCellData>> cells;
  for (const auto& reward : Rewards) cells.push_back(std::make_shared<BattleTicketGachaResultCellData>(reward));
  // GachaBoxEffectRestart hides this parent, so it has to be shown again before the list is
  // filled.
  List->object->Parent()->SetActive(true);
  List->Fill(cells);
  List->ResetPosition();  // also centres a single prize
  ButtonPanel->SetActive(true);
}

// Pops the visible prizes in: from half size to 1.1 in 0.5 seconds, then back to 1 in 0.1.
void BattleTicketGachaResultWidget::OnItemActiveAmt() {
  for (const auto& cell : List->ViewCells()) {
    engine::SceneObject* prize = cell->object;
    // A tween still running from an earlier call would compete with the new one for the scale.
    engine::Tweens::Cancel(prize);
    prize->SetLocalScale(Vector3::One() * 0.5f);
    engine::Tweens::Scale(prize, Vector3::One() * 1.1f, 0.5f).Ease(engine::EaseType::easeOutQuad).OnComplete([prize] {
      engine::Tweens::Scale(prize, Vector3::One(), 0.1f);
    });
  }
}

void BattleTicketGachaResultWidget::GachaBoxEffectRestart(Prizes rewards) {
  // Replaced first, because OnSetItems reads Rewards once the box has played again.
  Rewards = std::move(rewards);
  List->object->Parent()->SetActive(false);
  ButtonPanel->SetActive(false);
  // The box is still active from the last draw, so it has to go off before switching it on can
  // have an effect.
  _gachaBox->object->SetActive(false);
  _gachaBox->object->SetActive(true);
}

void BattleTicketGachaResultWidget::OnClickClose() {
  // Does nothing while the screen is opening, because the player has not seen the prizes yet.
  if (currentState != WidgetState::Expanded) return;
  // The callback sets CurPage, which BattleTicketWidget::OnUpdateView reads to choose the tab.
  // Without it the shop page could come back on the reward tab.
  NewAllShopWidget::Open(NewAllShopWidget::kBattleTicketPage, [](NewAllShopWidget& shop) {
    if (BattleTicketWidget* page = shop.GetBattleTicke()) page->CurPage = BattleTicketWidget::Page::Lottery;
  });
}
