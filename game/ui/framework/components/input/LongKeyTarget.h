#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

namespace engine {
class Label;
}

// Shows a number that the player changes with buttons.
class LongKeyTarget final : public engine::Component {
 public:
  void UpdateTargetValue(std::int32_t value);
  std::int32_t GetCurrentValue() const { return fixedValue; }

  void Awake() override;

  engine::Ref<engine::Label> targetLabel;  // nullptr: the label on the same object
  std::int32_t fixedValue = 0;
};
