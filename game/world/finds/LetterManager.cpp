/*
 * Keeps ordinary letters and advert letters in two lists that are reset, despawned and unloaded
 * together.
 */
#include "game/world/finds/LetterManager.h"

#include "game/world/finds/Finds.h"
#include "game/world/finds/LetterAdvertController.h"
#include "game/world/finds/LetterController.h"

LetterManager::LetterManager() {
  Controllers::ResetPhysicsOutdoors(Ctrls);
  Controllers::ResetPhysicsOutdoors(AdCtrls);
}

std::shared_ptr<LetterController> LetterManager::Spawn(const std::shared_ptr<LetterData>& data) {
  return Finds::Spawn(Ctrls, data);
}

std::shared_ptr<LetterAdvertController> LetterManager::Spawn(GridPos cell) { return Finds::Spawn(AdCtrls, cell); }

// The caller need not know the kind of letter: ids include an IdentifierType, so the same number
// cannot match in both lists.
void LetterManager::Despawn(InstanceID id) {
  Controllers::Despawn(Ctrls, id);
  Controllers::Despawn(AdCtrls, id);
}

void LetterManager::UnloadTown(bool) {
  Controllers::DespawnAll(Ctrls);
  Controllers::DespawnAll(AdCtrls);
}
