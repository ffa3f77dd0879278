#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace engine {
class Panel;
}
class UIReuseGrid;

// Lays out a list, so that its template says only how large the frame and the rows are: the view fills the frame, and
// the rows begin at the view's start and keep to its middle. The frame is the sprite on the same object; while that is
// not enabled there is nothing to keep away from, and the view takes all of its room.
class ListFrame final : public engine::Component {
 public:
  engine::Ref<engine::Panel> view;
  engine::Ref<UIReuseGrid> rows;
  engine::Vector2 margin{10, 8};  // between the frame's edges and the view's
  float gap = 0;                  // before the first row

  // Does so once: afterwards the screen may change what it likes. A list may be filled before it comes to life.
  void Arrange();
  void Awake() override { Arrange(); }

 private:
  engine::Vector3 StartOfRows() const;

  bool isArranged_ = false;
};
