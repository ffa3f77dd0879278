#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"

namespace engine {
struct Ray;
class SceneObject;
}  // namespace engine
class InputListener;

// Turns touches and keys into what the player does in the town. (The beginning of it.)
class InputManager final : public ManagerBase<InputManager>, public IUpdatable {
 public:
  void Update() override {}
  // The interface takes touches again.
  void Enable2DInput();

  // Once, however often it is added. A high one is asked before all others.
  bool AddInputListener(InputListener& listener, bool high);
  void RemoveInputListener(InputListener& listener);
  // Everything that somebody has switched off.
  void EnableAllInput();
  // What can be touched there; nothing when there is no such thing.
  engine::SceneObject* GetRaycastHitObject(const engine::Ray& ray, float distance);

  // Of the current touch: when it began, in real time; how far it has come, in pixels; and the object that it has been
  // on all the time.
  double touchBeginAt = 0;
  float touchDragDistance = 0;
  engine::Vector3 lastTouchDragPos;
  engine::Ref<engine::SceneObject> selectedObject;
};
