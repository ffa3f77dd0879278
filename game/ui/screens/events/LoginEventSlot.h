#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/views/items/TItem.h"

#include <cstdint>
#include <functional>

// A day of a calendar of presents, or the present for having come on all of them. Its template is
// UI/EventParts/DaySlot.
class LoginEventSlot final : public engine::Component {
 public:
  struct Day {
    std::int16_t dayNo = 0;
    TItem reward;
    std::function<void(engine::SceneObject* slot)> onClick;
    int totalCheckCount = 0;   // so many have been attended
    bool todayEnable = false;  // a day can be attended now: the next one
    int dayCount = 0;          // for the present after so many days
  };

  // What is shown of all that a day brings.
  static TItem RewardOf(const engine::thrift::Record& day);
  void UpdateSlot(Day day);
  void OnClick();

  bool rewardable = false;
  int totalCheckCount = 0;
  std::int16_t dayNo = 0;

 private:
  void SetSlotView(const TItem& reward);

  std::function<void(engine::SceneObject*)> onClickSlot_;
};
