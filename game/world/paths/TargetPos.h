#pragma once

#include "game/world/paths/TargetBase.h"

#include <fmt/format.h>

namespace Reactive {

// A point of the ground.
class TargetPos final : public TargetBase {
 public:
  TargetPos(float x, float y) : TargetBase(Targets::Pos), x(x), y(y) {}
  std::string ToString() const override { return fmt::format("({},{})", x, y); }

  float x, y;
};

}  // namespace Reactive
