/*
 * Keeps the gifts' controllers by id: Finds::Spawn() adds them, Despawn() removes one, and
 * unloading the town removes them all.
 */
#include "game/world/finds/DailyGiftManager.h"

#include "game/world/finds/DailyGiftController.h"
#include "game/world/finds/Finds.h"

DailyGiftManager::DailyGiftManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

std::shared_ptr<DailyGiftController> DailyGiftManager::Spawn(const std::shared_ptr<FriendGiftData>& data) {
  return Finds::Spawn(Ctrls, data);
}

void DailyGiftManager::Despawn(InstanceID id) { Controllers::Despawn(Ctrls, id); }
void DailyGiftManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }
