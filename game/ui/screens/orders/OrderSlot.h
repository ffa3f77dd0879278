#pragma once

#include "engine/scene/Component.h"
#include "game/services/quests/TimedOrder.h"

enum class QuestSlotAlarmType : std::int32_t { None, New, Action, Complete, Expire, TimeAlarm };

// An order in the list of quests: the face of the customer, and a badge that shows what is to be done.
class OrderSlot : public engine::Component {
 public:
  void UpdateView();
  void Update() override;

  QuestSlotAlarmType alarmType = QuestSlotAlarmType::None;

 protected:
  virtual TimedOrder Current() const = 0;
  // Called when the player touches the order. Opens what it needs next: the customer's talk, its boxes, more time or
  // its reward.
  static void TakeNextStep(TimedOrder order);

  TimedOrder order;

 private:
  bool isShownLocked_ = false;

  QuestSlotAlarmType FindAlarm() const;
  // Returns the text of a warning when a little less than three hours, one hour or ten minutes are left for an accepted
  // order, otherwise nullptr.
  const char* CheckAlarmTime() const;
};

class TimeOrderSlot final : public OrderSlot {
 public:
  void OnClickTimeOrder() { TakeNextStep(order); }

 private:
  TimedOrder Current() const override;
};

class WillowOrderSlot final : public OrderSlot {
 public:
  void OnClickWillowOrder() { TakeNextStep(order); }
  static void DoWillowOrderAction(std::shared_ptr<WillowOrderData> data) { TakeNextStep(std::move(data)); }

 private:
  TimedOrder Current() const override;
};
