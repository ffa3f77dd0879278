/*
 * Restarts a particle system and hides its object again once the particles have died or this
 * component is disabled.
 */
#include "game/world/effects/UsePowderEffect.h"

#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Declare.h"

static const engine::Declares<UsePowderEffect> declaredUsePowderEffect("UsePowderEffect", [](auto& type) {
  type.Field("particle", &UsePowderEffect::particle);
});

void UsePowderEffect::Play() {
  if (!particle) return;
  particle->object->SetActive(true);
  particle->Stop();
  particle->Clear();
  particle->Play();
  // Ends the wait of an earlier Play(), which would otherwise go on beside the new one.
  StopAllRoutines();
  if (object->IsActive()) {
    StartRoutine(HideWhenOver());
    // A puff that was interrupted would play again when its model is shown next.
    AtDisable([puff = particle] {
      if (puff) puff->object->SetActive(false);
    });
  } else {
    // No routine waits here to hide the puff, so it is hidden at once.
    particle->object->SetActive(false);
  }
}

engine::Routine UsePowderEffect::HideWhenOver() {
  do {
    co_yield nullptr;
  } while (particle && particle->IsAlive());
  if (particle) particle->object->SetActive(false);
}
