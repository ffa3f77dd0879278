#pragma once

#include "engine/scene/Component.h"

// The dark patch under a pet.
class PetShadow final : public engine::Component {
 public:
  // None with a size of 0, or when the player has chosen a quality without shadows.
  void InitShadow(float width, float height);
  // It keeps under the body, which leaves the pet's own place when it curls up.
  void AttachToSpine() { attachToSpine = true; }
  void ReleaseFromSpine();

  void Update() override;

  engine::Ref<engine::SceneObject> fxShadow;
  bool attachToSpine = false;

 private:
  engine::Ref<engine::SceneObject> spineTransform, headTransform;
};
