/*
 * Creates creature controllers under fresh IDs and keeps them until they are destroyed or the town
 * is unloaded.
 */
#include "game/world/animals/CreatureManager.h"

#include "game/world/animals/CreatureController.h"

std::shared_ptr<CreatureController> CreatureManager::New() {
  auto creature = std::make_shared<CreatureController>(InstanceID{IdentifierType::Creature, GenerateID()});
  Ctrls.Add(creature->ID(), creature);
  return creature;
}

void CreatureManager::Destroy(const InstanceID& id) {
  auto creature = Ctrls.Find(id);
  if (!creature) return;
  creature->Despawn();
  Ctrls.Remove(creature->ID());
}

void CreatureManager::UnloadTown(bool) {
  // The list is emptied first, so no creature can be found in it while the models go.
  for (auto& [id, creature] : std::exchange(Ctrls, {})) creature->Despawn();
}
