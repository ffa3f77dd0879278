/*
 * Keeps the parcels' controllers by id: a new parcel replaces one with the same id, and unloading
 * the town despawns them all.
 */
#include "game/world/finds/PackageManager.h"

#include "game/world/finds/Finds.h"
#include "game/world/finds/PackageController.h"

PackageManager::PackageManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

std::shared_ptr<PackageController> PackageManager::Spawn(const std::shared_ptr<PackageData>& data) {
  return Finds::Spawn(Ctrls, data);
}

void PackageManager::Despawn(InstanceID id) { Controllers::Despawn(Ctrls, id); }
void PackageManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }
