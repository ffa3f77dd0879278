#pragma once

#include "engine/scene/Component.h"

#include <array>

namespace engine {
class Collider;
}

// A component of a small trigger below a character. If the character stands still outdoors and another one stays too
// close, it steps aside.
class CharacterAvoidance final : public engine::Component {
 public:
  void OnEnable() override { collisionTargets = {}; }

  void OnTriggerEnter(engine::Collider* other);
  void OnTriggerExit(engine::Collider* other);
  void TryToAvoid(const engine::SceneObject& other);

 private:
  engine::Routine Check(engine::Ref<engine::SceneObject> other);
  // Returns false if `other` was not inside the trigger.
  bool Forget(const engine::SceneObject* other);

  std::array<engine::Ref<engine::SceneObject>, 5> collisionTargets;
};
