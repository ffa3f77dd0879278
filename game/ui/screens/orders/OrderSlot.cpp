/*
 * Shows an order in the quest list with one badge for its most urgent state, and opens the right
 * screen when the player touches it. UpdateView() fetches the current order, keeps it and draws
 * it, while Update() watches that kept order and redraws when time or the lock has changed
 * something. A replaced order is therefore noticed at the next UpdateView(), not by Update()
 * itself. Touching the slot passes the kept order to TakeNextStep(), which tests its states in a
 * fixed sequence.
 */
#include "game/ui/screens/orders/OrderSlot.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/services/quests/QuestManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/orders/OrderDialogs.h"
#include "game/ui/screens/orders/OrderPaymentWidgets.h"
#include "game/ui/screens/orders/OrderSupplyWidget.h"
#include "game/ui/screens/orders/OrderViews.h"
#include "game/ui/screens/quests/QuestViews.h"

static const engine::Declares<TimeOrderSlot> declaredTimeOrderSlot("TimeOrderSlot", [](auto& type) {
  type.Operation("OnClickTimeOrder", &TimeOrderSlot::OnClickTimeOrder);
});
static const engine::Declares<WillowOrderSlot> declaredWillowOrderSlot("WillowOrderSlot", [](auto& type) {
  type.Operation("OnClickWillowOrder", &WillowOrderSlot::OnClickWillowOrder);
});

namespace {

// Links each badge object to its alarm. None has no entry, so it turns all the badges off.
constexpr std::pair<const char*, QuestSlotAlarmType> kOrderBadges[] = {{"Expired", QuestSlotAlarmType::Expire},
                                                                       {"Complete", QuestSlotAlarmType::Complete},
                                                                       {"Action", QuestSlotAlarmType::Action},
                                                                       {"New", QuestSlotAlarmType::New},
                                                                       {"Time", QuestSlotAlarmType::TimeAlarm}};

// Each text is shown while the time left is between `from` and `to` minutes.
constexpr struct {
  double from, to;
  const char* text;
} kOrderAlarms[] = {{174, 180, "TimeOrder_Time3"}, {54, 60, "TimeOrder_Time1"}, {9, 10, "TimeOrder_Time10"}};

void OfferMoreTime(const TimedOrder& order) {
  UIManager& ui = UIManager::Instance();
  ui.ChangeToBasicState();
  // An order that was never accepted, or has no extensions left, can no longer be saved, so the
  // player is just told that it has expired.
  if (!order.IsAccepted() || order.RemainExtendCount() <= 0) return OrderViews::ShowExpireMessage(order);
  // The two screens share OrderExtendWidget, so one callback can set `data` for either kind before
  // the screen is used.
  ui.ChangeToGUIView<OrderExtendWidget>(order.Time ? TimeOrderExtendWidget::kID : WillowOrderExtendWidget::kID,
                                        GUIViewOption::Quest,
                                        [order](OrderExtendWidget& screen) { screen.data = order; });
}

// In the default town the customer can be selected in person. In other towns the talk comes as a
// call, and the order is handed to the dialogue in the call's box.
void HearOfTimeOrder(const TimedOrder& order) {
  std::int32_t npcID = order.GetDesign().NpcID;
  if (DataManager::Instance().Town->TownRefID == GameConfig::Contents::TownRefID_Default) {
    UIManager::Instance().SelectTimeOrderNpc(npcID);
  } else {
    QuestViews::TakeCall(
        npcID, [order](engine::SceneObject& box) { box.GetComponent<TimeOrderDialog>()->SetTimeOrder(order.Time); });
  }
}

}  // namespace

TimedOrder TimeOrderSlot::Current() const { return QuestManager::Instance().TimeOrderData; }
TimedOrder WillowOrderSlot::Current() const { return QuestManager::Instance().WillowOrderData; }

void OrderSlot::UpdateView() {
  // Stored before the test, so that when there is no order Update() stops working on the old one.
  order = Current();
  if (!order) return;
  isShownLocked_ = order.IsLocked();
  QuestViews::ShowEntryFace(object, order.GetDesign().NpcID, isShownLocked_);
  alarmType = FindAlarm();
  for (auto [badge, alarm] : kOrderBadges) object->At(badge)->SetActive(alarm == alarmType);
  // FindAlarm() and this call read the clock separately. The range may end between them, so the
  // text can be null even though the alarm is TimeAlarm.
  const char* timeLeft = alarmType == QuestSlotAlarmType::TimeAlarm ? CheckAlarmTime() : nullptr;
  if (timeLeft) QuestViews::Write(object, "Time/Label", StringUtil::GetUIString(timeLeft));
}

// Redraws continuously while a time warning is shown, which also removes the warning once its
// range has passed. A new warning is looked for just when no badge is shown, since the other
// badges take precedence. The test against Expire keeps an expired order from being redrawn each
// time.
void OrderSlot::Update() {
  if (!order) return;
  bool isAlarmShown = alarmType == QuestSlotAlarmType::TimeAlarm;
  bool isAlarmDue = alarmType == QuestSlotAlarmType::None && CheckAlarmTime();
  bool hasRunOut = alarmType != QuestSlotAlarmType::Expire && order.IsExpired();
  if (isAlarmShown || isAlarmDue || hasRunOut || isShownLocked_ != order.IsLocked()) UpdateView();
}

// The order of the tests is the order of precedence: expired, not accepted, complete, action, time
// warning. An order with 55 minutes left that also needs action gets the Action badge, not the
// warning.
QuestSlotAlarmType OrderSlot::FindAlarm() const {
  if (order.IsExpired()) return QuestSlotAlarmType::Expire;
  if (!order.IsAccepted()) return order.IsAdded() ? QuestSlotAlarmType::New : QuestSlotAlarmType::None;
  if (!order.HasOpenBox()) return QuestSlotAlarmType::Complete;
  // The result is not used. The check is made for its effect on the order, so it has to come
  // before IsAction().
  order.Time ? QuestManager::CheckTimeOrderStuff(order.Time) : QuestManager::CheckWillowOrderStuff(order.Willow);
  if (order.IsAction()) return QuestSlotAlarmType::Action;
  return CheckAlarmTime() ? QuestSlotAlarmType::TimeAlarm : QuestSlotAlarmType::None;
}

const char* OrderSlot::CheckAlarmTime() const {
  if (!order.IsAccepted()) return nullptr;
  double left = (order.ExpireAt() - ServerNow()).TotalMinutes();
  for (auto& alarm : kOrderAlarms) {
    if (alarm.from < left && left < alarm.to) return alarm.text;
  }
  return nullptr;
}

// Takes the order by value, so a redraw of the slot while screens change cannot swap it. Expiry is
// tested first, because an expired order may still be unaccepted or have open boxes, and those
// branches would offer steps that come too late.
void OrderSlot::TakeNextStep(TimedOrder order) {
  if (!order || order.IsLocked()) return;
  UIManager& ui = UIManager::Instance();
  if (order.IsExpired()) {
    OfferMoreTime(order);
  } else if (order.IsAdded()) {
    HearOfTimeOrder(order);
  } else if (!order.IsAccepted()) {
    ui.ChangeToBasicState();
  } else if (order.HasOpenBox()) {
    ui.ChangeToGUIView(order.Time ? TimeOrderSupplyWidget::kID : "WillowOrder Supply Widget", GUIViewOption::Quest);
  } else {
    // Reached when the order is accepted and no box is open, so the reward is all that is left.
    QuestViews::MakeRoom();
    OrderViews::ShowReward(order);
  }
}
