#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace engine {

// Raises events when its object is touched. Unlike a Button, it does not change the object's looks.
class EventTrigger final : public Component {
 public:
  // Each event is raised with the trigger as argument.
  Event onClick, onDoubleClick, onPress, onRelease, onDragOut;

  void OnClick();
  void OnDoubleClick();
  void OnPress(bool isPressed);
  void OnDragOut();
};

}  // namespace engine
