#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/views/items/TItem.h"

#include <cstdint>
#include <functional>

// A day in a calendar of presents, or the present for attending all days. Its template is UI/EventParts/DaySlot.
class LoginEventSlot final : public engine::Component {
 public:
  struct Day {
    std::int16_t dayNo = 0;
    TItem reward;
    std::function<void(engine::SceneObject* slot)> onClick;
    int totalCheckCount = 0;   // for a day: how many days the player has attended
    bool todayEnable = false;  // whether the next day can be attended now
    int dayCount = 0;          // for the present at the end: how many days it takes
  };

  // Returns the one reward that is shown for the day.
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
