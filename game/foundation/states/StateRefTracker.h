#pragma once

#include "engine/scene/Ref.h"

namespace engine {
class SceneObject;
}

// Gives a state its own scene object, to which callbacks can be bound (GOAction). The object is destroyed when the
// state is left, so answers that arrive later do nothing.
class StateRefTracker {
 public:
  // Returns the object. Creates it if there is none.
  engine::SceneObject* On();
  void Off();

 private:
  engine::Ref<engine::SceneObject> refTarget_;
};
