#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <cstdint>

// The panels of an interface, from the front to the back.
enum class PanelType : std::int32_t { Forefront = 0, Front = 1, Back = 2, Surface = 3, Undefined = 4 };

// The anchors of a panel, which keep to the edges of the screen.
enum class WidgetAnchor : std::int32_t {
  TopLeft = 0,
  Top = 1,
  TopRight = 2,
  Left = 3,
  Center = 4,
  Right = 5,
  BottomLeft = 6,
  Bottom = 7,
  BottomRight = 8,
  None = 9
};

// Says in a widget's template where the widget belongs.
class WidgetPosition final : public engine::Component {
 public:
  PanelType panel = PanelType::Front;
  WidgetAnchor anchor = WidgetAnchor::Center;
  engine::Vector2 offset;  // from the anchor towards the middle of the screen
};
