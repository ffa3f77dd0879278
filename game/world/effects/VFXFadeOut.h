#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <memory>

namespace engine {
class Material;
}

// Fades out the renderer of its object. Disabling the component restores the renderer's look.
class VFXFadeOut final : public engine::Component {
 public:
  void StartVFX(float seconds);
  void EndVFX();

  void Awake() override;
  void OnDisable() override { EndVFX(); }

 private:
  std::shared_ptr<engine::Material> originalMaterial_;
};
