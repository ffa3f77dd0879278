#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class Widget;
}

// A path on a widget: points relative to the widget, in pixels of the screen.
class TPathOnWidget final : public engine::Component {
 public:
  engine::Ref<engine::Widget> widget;
  std::vector<engine::Vector2> points;

  // Marks the points, for a tool that edits templates.
  void DrawGizmos() const;
};
