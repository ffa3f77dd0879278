#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class Camera;
class SpringManager;
}  // namespace engine

// A component of a skeleton. Hair and cloth of all characters but the player's swing only while the character is in the
// picture.
class CharacterSpringTest final : public engine::Component {
 public:
  void Awake() override;
  void LateUpdate() override;

  static bool IsObjectVisible(const engine::Camera& camera, const engine::SceneObject& target);
  // Called when the skeleton has got other bones.
  void CollectSprings();

 private:
  std::vector<engine::Ref<engine::SpringManager>> ss;
  engine::Ref<engine::Camera> townCamera;
  bool isPlayer = false;
};
