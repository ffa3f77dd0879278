#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <memory>

namespace engine {
class Material;
}

// Lets the renderer of its object vanish little by little. Switched off, it looks as before.
class VFXFadeOut final : public engine::Component {
 public:
  void StartVFX(float seconds);
  void EndVFX();

  void Awake() override;
  void OnDisable() override { EndVFX(); }

 private:
  std::shared_ptr<engine::Material> originalMaterial_;
};
