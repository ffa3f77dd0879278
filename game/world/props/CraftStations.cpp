/*
 * Registers the three craft stations, gives the locked ones a small padlock at an offset of 3
 * upwards, and passes their disabling on to FixedProp only in the town scene.
 */
#include "game/world/props/CraftStations.h"

#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"

static const engine::Declares<CraftMaking> declaredCraftMaking("CraftMaking");
static const engine::Declares<CraftEvolution> declaredCraftEvolution("CraftEvolution");
static const engine::Declares<CraftDismantle> declaredCraftDismantle("CraftDismantle");

void LockedCraftStation::CreateLockSign() { PlacePadlock(kSmallPadlock, {0, 3, 0}); }

void LockedCraftStation::OnDisable() {
  if (GameManager::IsTownScene()) FixedProp::OnDisable();
}
