#pragma once

#include "engine/scene/Ref.h"

namespace engine {
class SceneObject;
}

// Gives a state a scene object of its own to bind callbacks to (GOAction): answers that arrive after the state was left
// find it gone.
class StateRefTracker {
 public:
  // The object; a new one when there is none.
  engine::SceneObject* On();
  void Off();

 private:
  engine::Ref<engine::SceneObject> refTarget_;
};
