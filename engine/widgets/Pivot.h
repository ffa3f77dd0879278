#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/EnumTable.h"

namespace engine {

// The point of a widget that lies at its object's position.
enum class Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
ENUM_NAMES(Pivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

// Returns which part of the width lies to the left of the pivot, and which part of the height below it: 0 and 1 for
// TopLeft.
constexpr Vector2 PivotOffset(Pivot pivot) {
  int place = static_cast<int>(pivot);
  return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

}  // namespace engine
