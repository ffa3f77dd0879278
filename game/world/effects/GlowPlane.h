#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

#include <memory>
#include <optional>

namespace engine {
class Material;
}

// A flat halo that shrinks and dims as the viewer comes near. It works only while it is seen.
class GlowPlane final : public engine::Component {
 public:
  void OnBecameVisible() { SetEnabled(true); }
  void OnBecameInvisible() { SetEnabled(false); }

  void Start() override;
  void Update() override;

  engine::Ref<engine::SceneObject> playerTransform;  // the main camera, unless another is given
  float minGlow = 0.2f, maxGlow = 0.5f;
  engine::Color glowColor;

 private:
  engine::Vector3 pos_, scale_;  // as it began
  std::shared_ptr<engine::Material> mat_;
  std::optional<engine::Color> currentColor_;
};
