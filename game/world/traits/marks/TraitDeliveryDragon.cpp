/*
 * Switches the dragon's three effects together. Each call sets all three, so it replaces the
 * former state completely, and an effect that the model lacks is skipped.
 */
#include "game/world/traits/marks/TraitDeliveryDragon.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TraitDeliveryDragon> declaredTraitDeliveryDragon("TraitDeliveryDragon", [](auto& type) {
  type.Field("fxIdle", &TraitDeliveryDragon::fxIdle);
  type.Field("fxStart", &TraitDeliveryDragon::fxStart);
  type.Field("fxEnd", &TraitDeliveryDragon::fxEnd);
});

void TraitDeliveryDragon::ActiveVfx(bool idle, bool start, bool end) {
  if (fxIdle) fxIdle->SetActive(idle);
  if (fxStart) fxStart->SetActive(start);
  if (fxEnd) fxEnd->SetActive(end);
}
