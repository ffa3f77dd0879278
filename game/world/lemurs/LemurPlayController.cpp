/*
 * Takes the lemur's creature away and switches its colliders. Spawn() only calls Despawn(), so
 * ResetPhysics() leaves no creature either indoors or outdoors.
 */
#include "game/world/lemurs/LemurPlayController.h"

#include "engine/physics/Collider.h"
#include "game/data/DataManager.h"
#include "game/world/animals/CreatureController.h"
#include "game/world/animals/CreatureManager.h"
#include "game/world/animals/CreatureObject.h"

void LemurPlayController::Despawn() {
  // LemurCtrl is emptied before the creature is destroyed, so a repeated call does nothing more.
  if (auto lemur = std::exchange(LemurCtrl, nullptr)) CreatureManager::Instance().Destroy(lemur->ID());
}

void LemurPlayController::ResetPhysics() { DataManager::Instance().IsOutdoor() ? Spawn() : Despawn(); }

engine::SceneObject* LemurPlayController::GetSceneObject() const {
  return LemurCtrl && LemurCtrl->Object ? LemurCtrl->Object->object : nullptr;
}

void LemurPlayController::SetCollidersEnabled(bool enabled) {
  engine::SceneObject* lemur = GetSceneObject();
  // Without a creature in the scene there is nothing to switch.
  if (!lemur) return;
  for (engine::Collider* collider : lemur->GetComponentsInChildren<engine::Collider>(true))
    collider->SetEnabled(enabled);
}
