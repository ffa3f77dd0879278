#pragma once

#include "engine/scene/Component.h"
#include "engine/thrift/Record.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <string>

// A step of an event with goals. Its template is UI/EventParts/StepSlot.
class MoneyAccumulationSlot final : public engine::Component {
 public:
  struct Step {
    std::string goalText;
    std::int32_t goal = 0, value = 0;
    bool completed = false;       // whether its reward was collected
    bool canReward = false;       // whether it is the next step to collect
    bool countsCrystals = false;  // whether the goal counts spent crystals
    std::function<void(engine::SceneObject* slot)> onClick;
  };

  void UpdateSlot(Step step, const engine::thrift::Record& rewards);
  void OnClickReward();

 private:
  std::function<void(engine::SceneObject*)> onClick_;
};
