/*
 * Keeps a particle system running that is chosen by its conditions. Loading, enabling and the end
 * of another effect lead to PlayBaseIdle(), which replaces the running system with a new choice.
 * The reports of other effects set and clear `pauseIdle`, which holds such a choice back.
 */
#include "game/world/play/effects/TraitPropFXParticleIdle.h"

#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Declare.h"
#include "game/world/play/PropConditions.h"

static const engine::DeclaresRecord<ConditionalParticle> declaredConditionalParticle(
    "ConditionalParticle", [](auto& type) {
      type.Field("ps", &ConditionalParticle::ps);
      type.Field("selectIf", &ConditionalParticle::selectIf);
    });
static const engine::Declares<TraitPropFXParticleIdle, TraitPropFX> declaredTraitPropFXParticleIdle(
    "TraitPropFXParticleIdle", [](auto& type) {
      type.Field("baseIdleParticles", &TraitPropFXParticleIdle::baseIdleParticles);
      type.Operation("OnPropFXPlay", &TraitPropFXParticleIdle::OnPropFXPlay);
      type.Operation("OnPropFXStop", &TraitPropFXParticleIdle::OnPropFXStop);
    });

void TraitPropFXParticleIdle::OnLoadPool() {
  TraitPropFX::OnLoadPool();
  PlayBaseIdle();
}

// Resets `pauseIdle`, because the effect for which it was set will not report its end any more.
void TraitPropFXParticleIdle::OnFreePool() {
  pauseIdle = false;
  TraitPropFX::OnFreePool();
}

void TraitPropFXParticleIdle::OnPropFXPlay(TraitPropFX* sender) {
  if (PausesIdle(sender)) pauseIdle = true;
}

void TraitPropFXParticleIdle::OnPropFXStop(TraitPropFX* sender) {
  // The end of an idle effect is no reason to choose again.
  if (dynamic_cast<TraitPropFXParticleIdle*>(sender)) return;
  if (PausesIdle(sender)) pauseIdle = false;
  PlayBaseIdle();
}

void TraitPropFXParticleIdle::PlayBaseIdle() {
  // A pause prevents only a new choice; the system that already runs goes on.
  if (pauseIdle) return;
  // The old system stops even if it is chosen again, and then starts anew. If nothing matches,
  // none runs until the next choice.
  if (activePs) activePs->Stop();
  const ConditionalParticle* chosen = PropConditions::Select(baseIdleParticles);
  activePs = chosen ? chosen->ps : nullptr;
  if (activePs) activePs->Play();
}
