#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <memory>

namespace engine {
class Material;
}

// Lights the rim of its object's renderer while the object is selected.
class VFXSelect final : public engine::Component {
 public:
  bool IsPlaying() const { return playing_; }
  void Play() { SelectTargetFX(false); }
  // Lights the rim for one second.
  void PlayOnce() { SelectTargetFX(true); }
  // Gives the material's own rim the colour of an element of the ground. `once` is ignored.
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
