#pragma once

#include "engine/scene/Component.h"

#include <array>

namespace engine {
class Collider;
}

// On a small trigger below a character: when it stands about and somebody stays in its way, it steps aside.
class CharacterAvoidance final : public engine::Component {
 public:
  void OnEnable() override { collisionTargets = {}; }

  void OnTriggerEnter(engine::Collider* other);
  void OnTriggerExit(engine::Collider* other);
  void TryToAvoid(const engine::SceneObject& other);

 private:
  engine::Routine Check(engine::Ref<engine::SceneObject> other);
  // False when it was not among those inside.
  bool Forget(const engine::SceneObject* other);

  std::array<engine::Ref<engine::SceneObject>, 5> collisionTargets;
};
