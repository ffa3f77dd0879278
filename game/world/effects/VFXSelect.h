#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <memory>

namespace engine {
class Material;
}

// The rim of light around what is selected, for the renderer of its object.
class VFXSelect final : public engine::Component {
 public:
  bool IsPlaying() const { return playing_; }
  void Play() { SelectTargetFX(false); }
  // For a second.
  void PlayOnce() { SelectTargetFX(true); }
  // Only colours the rim that the material has anyway, as an element of the ground.
  void Play(bool once, int element);
  void SelectTargetFX(bool once);
  void DeselectTargetFX();

  void Awake() override;
  void OnDisable() override { DeselectTargetFX(); }

 private:
  engine::Routine DeselectSoon();

  std::shared_ptr<engine::Material> originalMaterial_;
  bool playing_ = false;
};
