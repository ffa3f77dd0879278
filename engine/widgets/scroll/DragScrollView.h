#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace engine {

class ScrollView;

// Passes drags that begin on its object's collider to a scroll view, which does not notice them itself. A button in a
// list adds this component to its own object. If the scroll view does not move in the direction of the drag, the drag
// goes to one around it that does.
class DragScrollView : public Component {
 public:
  // nullptr for the nearest scroll view above the object.
  Ref<ScrollView> scrollView;

  void OnPress(bool isPressed);
  void OnDrag(Vector2 pixels);
  void OnScroll(float steps);

  void OnDisable() override;

 protected:
  ScrollView* FindScrollView() const;

 private:
  void Hold(ScrollView* view);

  Ref<ScrollView> held_;  // the scroll view that a finger on this object moves
};

}  // namespace engine
