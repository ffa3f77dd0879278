#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace engine {

class ScrollView;

// Hands a finger on its object's collider on to a scroll view, which would not move otherwise. A button in a list adds
// one to itself. A view that does not move the way the finger goes leaves it to the one that it lies in.
class DragScrollView : public Component {
 public:
  // Nothing for the nearest one above the object.
  Ref<ScrollView> scrollView;

  void OnPress(bool isPressed);
  void OnDrag(Vector2 pixels);
  void OnScroll(float steps);

  void OnDisable() override;

 protected:
  ScrollView* FindScrollView() const;

 private:
  void Hold(ScrollView* view);

  Ref<ScrollView> held_;  // the one that a finger on this object moves
};

}  // namespace engine
