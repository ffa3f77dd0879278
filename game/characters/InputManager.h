#pragma once

#include "engine/scene/Ref.h"
#include "game/core/ManagerBase.h"

namespace engine {
struct Ray;
class SceneObject;
}  // namespace engine
class InputListener;

// Turns touches and keys into what the player does in the town. (The beginning of it.)
class InputManager final : public ManagerBase<InputManager>, public IUpdatable {
 public:
  void Update() override {}

  // Once, however often it is added. A high one is asked before all others.
  bool AddInputListener(InputListener& listener, bool high);
  // What can be touched there; nothing when there is no such thing.
  engine::SceneObject* GetRaycastHitObject(const engine::Ray& ray, float distance);

  // Of the current touch: when it began, in real time; how far it has come, in pixels; and the object that it has been
  // on all the time.
  double touchBeginAt = 0;
  float touchDragDistance = 0;
  engine::Ref<engine::SceneObject> selectedObject;
};
