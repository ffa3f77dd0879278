/*
 * Sells a new reward or more time for an order, at a price that depends on how many such purchases
 * are left. The opener sets `data` first, then OnUpdateView() looks up the cost row and fills in
 * the reward, the count and the button. A paid click takes the order's lock, sends the request and
 * hands the lock to the reply for release. The switch screen stays open after the click, while the
 * extend screens close before they send.
 */
#include "game/ui/screens/orders/OrderPaymentWidgets.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/TimeOrderRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/views/items/TItemView.h"
#include "game/ui/screens/orders/OrderViews.h"
#include "schema/design/Order.h"
#include "schema/wire/TimeOrder.h"

static const engine::Declares<OrderPaymentWidget, PopupBaseType1> declaredOrderPaymentWidget(
    "OrderPaymentWidget", [](auto& type) {
      type.Field("button", &OrderPaymentWidget::button);
      type.Field("rewardItem", &OrderPaymentWidget::rewardItem);
      type.Field("remainCount", &OrderPaymentWidget::remainCount);
    });
static const engine::Declares<TimeOrderSwitchRewardWidget, OrderPaymentWidget> declaredTimeOrderSwitchRewardWidget(
    "TimeOrderSwitchRewardWidget", [](auto& type) {
      type.Operation("OnClickButton", &TimeOrderSwitchRewardWidget::OnClickButton);
      type.Operation("OnClickClose", &TimeOrderSwitchRewardWidget::OnClickClose);
      type.Operation("OnNavigateBack", &TimeOrderSwitchRewardWidget::OnNavigateBack);
    });
static const engine::Declares<OrderExtendWidget, OrderPaymentWidget> declaredOrderExtendWidget(
    "OrderExtendWidget", [](auto& type) {
      type.Field("fameCount", &OrderExtendWidget::fameCount);
      type.Field("orderDesc", &OrderExtendWidget::orderDesc);
      type.Operation("OnClickButton", &OrderExtendWidget::OnClickButton);
      type.Operation("OnClickNo", &OrderExtendWidget::OnClickNo);
      type.Operation("OnClickClose", &OrderExtendWidget::OnClickClose);
      type.Operation("OnNavigateBack", &OrderExtendWidget::OnNavigateBack);
    });
static const engine::Declares<TimeOrderExtendWidget, OrderExtendWidget> declaredTimeOrderExtendWidget(
    "TimeOrderExtendWidget");
static const engine::Declares<WillowOrderExtendWidget, OrderExtendWidget> declaredWillowOrderExtendWidget(
    "WillowOrderExtendWidget");

namespace {

// What one extension costs and how much time it adds. The default value, with no time, stands for
// a missing cost row.
struct Extension {
  OrderViews::Price price;
  std::int32_t time = 0;
};

// Picks the table by the kind of order and the row by the number of extensions left, so the price
// can change with each purchase. The screen and the click both call this, which keeps the price
// shown and the price checked on the same row.
Extension NextExtension(const TimedOrder& order) {
  // A generic lambda, because the two tables have different row types with the same getters.
  auto from = [&order](const auto& table) -> Extension {
    auto row = OrderViews::CostRow(table, order.RemainExtendCount());
    if (!row) return {};
    return {{row->ExtendCostCoin(), row->ExtendCostCrystal()}, row->ExtendTime()};
  };
  const BlueprintTables& tables = Designs();
  return order.Time ? from(*tables.TimeOrderExtend) : from(*tables.WillowOrderExtend);
}

}  // namespace

void OrderPaymentWidget::Start() { SetupViewTransform(object->Find("Child")); }

// Needs an order in data.Time, so callers must test `data` first. SetTimeOrder() puts that kind of
// order there.
std::shared_ptr<Kivra::Blueprint::TimeOrderSwitch> TimeOrderSwitchRewardWidget::GetCost() const {
  return OrderViews::CostRow(*Designs().TimeOrderSwitch, data.Time->TimeOrder->RemainSwitchCount());
}

void TimeOrderSwitchRewardWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void TimeOrderSwitchRewardWidget::OnUpdateView() {
  if (!data) return;
  OrderViews::ShowRewardItem(*rewardItem, data.GetDesign());
  remainCount->text = ToNumberString(data.Time->TimeOrder->RemainSwitchCount());
  // Without a cost row the button keeps the price it had.
  if (auto cost = GetCost()) OrderViews::Price{cost->SwitchCostCoin(), cost->SwitchCostCrystal()}.ShowOn(button.Get());
}

void TimeOrderSwitchRewardWidget::OnClickButton() {
  // The lock is tried last, after the tests that can still refuse the click. While a request is
  // under way the order stays locked, so further clicks on the open screen do not buy another
  // switch.
  if (!IsExpanded() || !data || !data.Lock()->TryLock()) return;
  NetworkHelper::SendTimeOrderSwitchReward(data.Ref())->Unlock(data.Lock());
}

void OrderExtendWidget::OnUpdateView() {
  if (!data) return;
  TimedOrder::Design design = data.GetDesign();
  Extension extension = NextExtension(data);
  OrderViews::ShowRewardItem(*rewardItem, design);
  fameCount->text = ToNumberString(design.Fame);
  remainCount->text = ToNumberString(data.RemainExtendCount());
  extension.price.ShowOn(button.Get());
  // The division drops the remainder: a time of 5400 is shown as 90, and 90 as 1.
  orderDesc->text = StringUtil::GetUIString(data.Time ? "TimeOrder_ExtendDesc" : "WillowOrder_ExtendDesc",
                                            ToNumberString(extension.time / 60));
}

void OrderExtendWidget::OnClickButton() {
  // Works on a copy, so the steps after the screen has closed do not depend on its `data`.
  TimedOrder order = data;
  if (!IsExpanded() || !order || order.IsLocked()) return;
  UIManager::Instance().ChangeToBasicState();
  // For a WillowOrderData, the server reports if the player cannot pay.
  if (order.Time && !NextExtension(order).price.IsAffordable()) return;
  // Locks after the price check, because a return after locking would leave the order locked with
  // no reply to release it.
  if (!order.Lock()->TryLock()) return;
  // Both functions take the order's reference and return a request, so the kind of order matters
  // just for this choice.
  auto send = order.Time ? NetworkHelper::SendTimeOrderExtend : NetworkHelper::SendWillowOrderExtend;
  send(order.Ref())->Unlock(order.Lock());
}

void OrderExtendWidget::OnClickNo() {
  TimedOrder order = data;
  if (!IsExpanded()) return;
  UIManager::Instance().ChangeToBasicState();
  // The message comes after the change to the basic state, so that the change does not affect it.
  if (order) OrderViews::ShowExpireMessage(order);
}
