#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace engine {

// Runs what a template or code has listed when its object is touched: a button without looks of its own.
class EventTrigger final : public Component {
 public:
  // Each is raised with the trigger.
  Event onClick, onDoubleClick, onPress, onRelease, onDragOut;

  void OnClick();
  void OnDoubleClick();
  void OnPress(bool isPressed);
  void OnDragOut();
};

}  // namespace engine
