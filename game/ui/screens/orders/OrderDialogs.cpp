/*
 * Fills the dialogue box for two kinds of orders and handles the player's answer to an order with
 * a time limit. SetTimeOrder() keeps the order and builds its view, and the click handlers then
 * work on that kept order. A change of reward takes two steps: UpdateTimeOrderReward() starts the
 * old icon's tweens, and OnTimeOrderRewardDisappeared() draws the new reward and starts the tween
 * that brings it in. The dialogue for a bought order writes text and has no view of its own.
 */
#include "game/ui/screens/orders/OrderDialogs.h"

#include "engine/scene/Declare.h"
#include "engine/tween/AlphaTween.h"
#include "engine/tween/PositionTween.h"
#include "engine/tween/ScaleTween.h"
#include "engine/widgets/Grid.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/TimeOrderRequests.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItemView.h"
#include "game/ui/screens/orders/OrderPaymentWidgets.h"
#include "game/ui/screens/orders/OrderViews.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "schema/design/Order.h"
#include "schema/text/Quest.h"
#include "schema/wire/TimeOrder.h"

static const engine::Declares<TimeOrderDialog> declaredTimeOrderDialog("TimeOrderDialog", [](auto& type) {
  type.Operation("OnClickAccept", &TimeOrderDialog::OnClickAccept);
  type.Operation("OnClickTimeOrderSwitchReward", &TimeOrderDialog::OnClickTimeOrderSwitchReward);
  type.Operation("OnClickTimeOrderAvandon", &TimeOrderDialog::OnClickTimeOrderAvandon);
  type.Operation("OnTimeOrderRewardDisappeared", &TimeOrderDialog::OnTimeOrderRewardDisappeared);
});
static const engine::Declares<WillowOrderDialog> declaredWillowOrderDialog("WillowOrderDialog");

namespace {

// Puts the tween back to its first frame and then runs or stops it. With `plays` false this undoes
// what the tween did to the icon, so that a new reward does not start out displaced or faded.
template <class Tween>
void RewindRewardTween(engine::SceneObject* view, bool plays) {
  auto* tween = view->At<Tween>("Reward/Item/Icon");
  tween->ResetToBeginning();
  tween->SetEnabled(plays);
}

}  // namespace

void TimeOrderDialog::Awake() {
  dialogWidget = GetComponent<DialogWidget>();
  timeOrderView = object->At("Child/Views/TimeOrder");
  timeOrderView->SetActive(false);
}

// The click handlers test this before they dereference timeOrderData, so it has to stay false
// while there is no order.
bool TimeOrderDialog::HasCustomView() const { return TimedOrder(timeOrderData).IsAdded(); }

void TimeOrderDialog::SetTimeOrder(std::shared_ptr<TimeOrderData> order) {
  timeOrderData = std::move(order);
  // Empties the box before the test below, so that an order without a custom view does not leave
  // the previous order's view behind.
  dialogWidget->SetEmptyView();
  if (!HasCustomView()) return;
  dialogWidget->SetText(TimedOrder(timeOrderData).GetDesign().Open, true);
  SetTimeOrderView();
  dialogWidget->customView = timeOrderView;
}

// Runs both for a new order and after a change of reward, so everything that depends on the reward
// is drawn here.
void TimeOrderDialog::SetTimeOrderView() {
  TimedOrder::Design design = TimedOrder(timeOrderData).GetDesign();
  dialogWidget->viewType = DialogWidget::DialogViewType::Custom;
  OrderViews::ShowRewardItem(*timeOrderView->At<TItemView>("Reward/Item"), design);
  QuestViews::Write(timeOrderView.Get(), "Reward/Fame/Value", ToNumberString(design.Fame));
  UpdateButtons();
}

// Shows one of the two buttons at a time: with 1 switch left the player sees Switch, with 0 left
// Avandon. The grid is laid out last, after it is settled which button is active.
void TimeOrderDialog::UpdateButtons() {
  bool canSwitch = timeOrderData->TimeOrder->RemainSwitchCount() > 0;
  timeOrderView->At("Buttons/Switch")->SetActive(canSwitch);
  timeOrderView->At("Buttons/Avandon")->SetActive(!canSwitch);
  timeOrderView->At<engine::Grid>("Buttons")->Reposition();
}

// Leaves the old reward in the view while its icon moves and fades. The buttons are updated at
// once, because the number of switches left may have reached 0.
void TimeOrderDialog::UpdateTimeOrderReward() {
  if (!timeOrderData || !timeOrderView->IsActive()) return;
  UpdateButtons();
  WidgetManager::Instance().Hide(TimeOrderSwitchRewardWidget::kID);
  RewindRewardTween<engine::PositionTween>(timeOrderView.Get(), true);
  RewindRewardTween<engine::AlphaTween>(timeOrderView.Get(), true);
}

void TimeOrderDialog::OnTimeOrderRewardDisappeared() {
  SetTimeOrderView();
  // Rewinds and stops the two tweens that removed the old icon before the scale tween shows the
  // new one.
  RewindRewardTween<engine::PositionTween>(timeOrderView.Get(), false);
  RewindRewardTween<engine::AlphaTween>(timeOrderView.Get(), false);
  RewindRewardTween<engine::ScaleTween>(timeOrderView.Get(), true);
}

void TimeOrderDialog::OnClickAccept() {
  // TryLock() comes last, so the lock is taken only when the request will really be sent. A second
  // click finds the order locked and sends nothing.
  if (!HasCustomView() || !timeOrderData->TryLock()) return;
  NetworkHelper::SendTimeOrderAccept(timeOrderData->TimeOrder->TimeOrderRef())->Unlock(timeOrderData);
  UIManager::Instance().ChangeToBasicState();
}

void TimeOrderDialog::OnClickTimeOrderSwitchReward() {
  // Tests the lock without taking it, since this click just opens the payment screen.
  // TimeOrderSwitchRewardWidget::OnClickButton() takes it when the player pays.
  if (!HasCustomView() || timeOrderData->IsLocked()) return;
  WidgetManager::Instance().Show<TimeOrderSwitchRewardWidget>(
      [this](auto* screen) { screen->SetTimeOrder(timeOrderData); });
}

void TimeOrderDialog::OnClickTimeOrderAvandon() {
  if (!HasCustomView() || timeOrderData->IsLocked()) return;
  // The question keeps its own pointer to the order, so the answer applies to the order that was
  // asked about even if the dialogue has been given another one since.
  QuestViews::Ask(object, "TimeOrder_AvandonQuestDesc", [order = timeOrderData] {
    NetworkHelper::SendTimeOrderDrop(order->TimeOrder->TimeOrderRef());
    UIManager::Instance().ChangeToBasicState();
  });
}

void WillowOrderDialog::OnQuestBuyCompleted(std::int32_t willowOrderRef) {
  const BlueprintTables& tables = Designs();
  auto design = tables.WillowOrder->Item(willowOrderRef);
  // The lookup goes from the order's design to its string row. If either is missing, the box gets
  // an empty text.
  auto lines = design ? tables.L10N.WillowOrderString->Item(design->StringID()) : nullptr;
  auto* box = GetComponent<DialogWidget>();
  box->SetEmptyView();
  box->SetText(lines ? lines->Open() : "", true);
}
