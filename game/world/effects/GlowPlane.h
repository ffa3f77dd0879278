#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

#include <memory>
#include <optional>

namespace engine {
class Material;
}

// A flat halo that shrinks and dims as the camera comes near. It is only updated while a camera sees it.
class GlowPlane final : public engine::Component {
 public:
  void OnBecameVisible() { SetEnabled(true); }
  void OnBecameInvisible() { SetEnabled(false); }

  void Start() override;
  void Update() override;

  engine::Ref<engine::SceneObject> playerTransform;  // the main camera, unless the template names another object
  float minGlow = 0.2f, maxGlow = 0.5f;
  engine::Color glowColor;

 private:
  engine::Vector3 pos_, scale_;  // when the component started
  std::shared_ptr<engine::Material> mat_;
  std::optional<engine::Color> currentColor_;
};
