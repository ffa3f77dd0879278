#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tinted.h"

namespace engine {

// Anything that an interface panel draws. (The beginning of it: size, pivot, depth and the other anchors come with the
// toolkit.)
class Widget : public Component, public Tinted {
 public:
  const engine::Color& Color() const override { return color; }
  void SetColor(const engine::Color& newColor) override { color = newColor; }

  // Holds the upper and the lower edge at these heights over the upper edge of what the widget lies in.
  void AnchorRow(float top, float bottom) {
    topAnchor = top;
    bottomAnchor = bottom;
  }

  engine::Color color;
  float topAnchor = 0, bottomAnchor = 0;
};

}  // namespace engine
