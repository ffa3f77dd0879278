#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class Camera;
class SpringManager;
}  // namespace engine

// On a skeleton: hair and cloth of others than the player swing only while they are in the picture.
class CharacterSpringTest final : public engine::Component {
 public:
  void Awake() override;
  void LateUpdate() override;

  static bool IsObjectVisible(const engine::Camera& camera, const engine::SceneObject& target);
  // The skeleton has got other bones.
  void CollectSprings();

 private:
  std::vector<engine::Ref<engine::SpringManager>> ss;
  engine::Ref<engine::Camera> townCamera;
  bool isPlayer = false;
};
