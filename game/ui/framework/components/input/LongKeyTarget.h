#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

namespace engine {
class Label;
}

// Shows a number that the player sets with buttons.
class LongKeyTarget final : public engine::Component {
 public:
  void UpdateTargetValue(std::int32_t value);
  std::int32_t GetCurrentValue() const { return fixedValue; }

  void Awake() override;

  engine::Ref<engine::Label> targetLabel;  // that of its own object when none is given
  std::int32_t fixedValue = 0;
};
