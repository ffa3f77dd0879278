/*
 * Keeps the controllers of the town's name plates in Ctrls, keyed by plate number. Spawning,
 * despawning and clearing are handed to the Decorations and Controllers helpers, which work on
 * that list.
 */
#include "game/world/decorations/NamePlateManager.h"

#include "game/data/town/NamePlateData.h"
#include "game/world/decorations/Decorations.h"
#include "game/world/decorations/NamePlateController.h"

NamePlateManager::NamePlateManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

std::shared_ptr<NamePlateController> NamePlateManager::Spawn(const std::shared_ptr<NamePlateData>& data) {
  return Decorations::Spawn(Ctrls, data);
}

void NamePlateManager::Despawn(std::int64_t plateNo) { Controllers::Despawn(Ctrls, plateNo); }
void NamePlateManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }
