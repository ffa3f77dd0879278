#pragma once

#include "engine/math/Vector.h"

#include <string_view>

namespace engine {

// Which point of a widget lies on its object.
enum class Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

// How much of the width lies to the left of it, and of the height below it: 0 and 1 for TopLeft.
constexpr Vector2 PivotOffset(Pivot pivot) {
  int place = static_cast<int>(pivot);
  return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

// By its name. False when there is none.
bool Parse(std::string_view name, Pivot& pivot);

}  // namespace engine
