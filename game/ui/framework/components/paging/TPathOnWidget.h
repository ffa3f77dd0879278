#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class Widget;
}

// Points around a widget, in pixels of the screen from where it is: the way of a finger that a tutorial shows.
class TPathOnWidget final : public engine::Component {
 public:
  engine::Ref<engine::Widget> widget;
  std::vector<engine::Vector2> points;

  // Marks the points, for those who edit the template.
  void DrawGizmos() const;
};
