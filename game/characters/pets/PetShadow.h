#pragma once

#include "engine/scene/Component.h"

// The dark spot on the ground below a pet.
class PetShadow final : public engine::Component {
 public:
  // Creates no shadow if a size is 0, or if the quality setting has no shadows.
  void InitShadow(float width, float height);
  // Keeps the shadow below the body, which is not at the pet's own position when the pet curls up.
  void AttachToSpine() { attachToSpine = true; }
  void ReleaseFromSpine();

  void Update() override;

  engine::Ref<engine::SceneObject> fxShadow;
  bool attachToSpine = false;

 private:
  engine::Ref<engine::SceneObject> spineTransform, headTransform;
};
