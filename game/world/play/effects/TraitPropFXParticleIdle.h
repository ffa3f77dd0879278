#pragma once

#include "game/world/play/TraitPropFX.h"

namespace engine {
class ParticleSystem;
}

struct ConditionalParticle {
  engine::Ref<engine::ParticleSystem> ps;
  std::string selectIf;
};

// Keeps one of a prop's particle systems running, and chooses again after another effect of the prop has ended.
class TraitPropFXParticleIdle final : public TraitPropFX {
 public:
  void OnLoadPool() override;
  void OnEnablePool() override { PlayBaseIdle(); }
  void OnFreePool() override;
  void OnPropFXPlay(TraitPropFX* sender);
  void OnPropFXStop(TraitPropFX* sender);
  void PlayBaseIdle();

  std::vector<ConditionalParticle> baseIdleParticles;

 private:
  engine::Ref<engine::ParticleSystem> activePs;
  bool pauseIdle = false;
};
