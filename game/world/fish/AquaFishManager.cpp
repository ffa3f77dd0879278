/*
 * Creates the controllers of aquarium fish and keeps them by id; a new fish first removes the one
 * with the same id.
 */
#include "game/world/fish/AquaFishManager.h"

#include "game/world/fish/FishControllers.h"

std::shared_ptr<AquaFishController> AquaFishManager::Spawn(const std::shared_ptr<Kivra::Fish>& fish,
                                                           engine::BoxCollider* boundary) {
  auto controller = std::make_shared<AquaFishController>(*fish, boundary);
  Despawn(controller->ID());
  Ctrls.Add(controller->ID(), controller);
  return controller;
}

void AquaFishManager::Despawn(InstanceID id) {
  if (auto fish = Ctrls.Find(id)) fish->Despawn();
  Ctrls.Remove(id);
}

void AquaFishManager::UnloadIndoor() {
  // Ctrls is emptied before the fish are despawned, so the loop runs over a list that nobody else
  // can change.
  for (const auto& [id, fish] : std::exchange(Ctrls, {})) fish->Despawn();
}
