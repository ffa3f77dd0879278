#pragma once

#include "engine/scene/Component.h"
#include "game/services/quests/TimedOrder.h"

enum class QuestSlotAlarmType : std::int32_t { None, New, Action, Complete, Expire, TimeAlarm };

// An order in the list of quests: the face of whoever wants it filled, and a badge for what is due.
class OrderSlot : public engine::Component {
 public:
  void UpdateView();
  void Update() override;

  QuestSlotAlarmType alarmType = QuestSlotAlarmType::None;

 protected:
  virtual TimedOrder Current() const = 0;
  // What a touch leads to.
  static void TakeNextStep(TimedOrder order);

  TimedOrder order;

 private:
  bool isShownLocked_ = false;

  QuestSlotAlarmType FindAlarm() const;
  // Shortly before three hours are left, one hour, and ten minutes: what to say then. Nothing at other times.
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
