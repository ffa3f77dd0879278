#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace engine {
class Panel;
}
class UIReuseGrid;

// Lays out a list, so that its template only has to define the sizes of the frame and the rows. The view fills the
// frame, and the rows begin at the view's start and are centred in it. The frame is the sprite on the same object; if
// that is disabled, the view has no margin.
class ListFrame final : public engine::Component {
 public:
  engine::Ref<engine::Panel> view;
  engine::Ref<UIReuseGrid> rows;
  engine::Vector2 margin{10, 8};  // between the edges of the frame and of the view
  float gap = 0;                  // space before the first row

  // Lays out the list at the first call only, so that a screen can change the layout afterwards. UIReuseGrid calls this
  // if its cells are created before Awake.
  void Arrange();
  void Awake() override { Arrange(); }

 private:
  engine::Vector3 StartOfRows() const;

  bool isArranged_ = false;
};
