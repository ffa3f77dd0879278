/*
 * Creates the fish at a cork, keeps them by ID, and removes them singly or all together when the
 * town is unloaded. One counter numbers open-water fish, pond fish and flocks alike.
 */
#include "game/world/fish/FishManager.h"

#include "game/core/events/WorldEventManager.h"
#include "game/world/fish/FishControllers.h"

// The subscription lasts for the process and holds a plain `this`, so the manager must live as
// long. Pond fish are not part of this reset.
FishManager::FishManager() {
  auto reset = [this](const WorldEventManager::Event&) {
    for (const auto& [id, fish] : fishes) fish->ResetPhysics();
  };
  WorldEventManager::Instance().OnScenePrepareAsObservable().Subscribe(reset).ForTheProcess();
}

std::shared_ptr<FishController> FishManager::SpawnFish(FishRow row, engine::SceneObject* cork) {
  auto fish = std::make_shared<FishController>(++fishID, std::move(row), cork);
  fishes.Add(fish->ID(), fish);
  return fish;
}

std::shared_ptr<FishFlockController> FishManager::SpawnFishFlock(engine::SceneObject* cork,
                                                                 std::int32_t targetFishRefID,
                                                                 Kivra::Blueprint::FishHabitat habitat) {
  // The flock takes its number before its fish do: if fishID is 0, the flock gets 1 and its three
  // fish get 2, 3 and 4.
  auto flock = std::make_shared<FishFlockController>(++fishID, cork, targetFishRefID, habitat);
  flock->MakeFlock();
  return flock;
}

std::shared_ptr<PondFishController> FishManager::SpawnPondFish(const Kivra::Blueprint::Fish& row,
                                                               engine::SceneObject* cork,
                                                               const engine::Vector3& spawnPoint) {
  auto fish = std::make_shared<PondFishController>(++fishID, row, cork, spawnPoint);
  pondFishes.Add(fish->ID(), fish);
  return fish;
}

// Takes the ID by value, because a disappearing fish passes the ID of its own identity, and its
// object is destroyed on the way.
void FishManager::Despawn(InstanceID id) {
  if (auto fish = FindFish(id)) fish->Despawn();
  if (auto fish = FindPondFish(id)) fish->Despawn();
  fishes.Remove(id);
  pondFishes.Remove(id);
}

void FishManager::UnloadTown(bool) {
  // The exchange empties the member first, so the loop runs over a list that Despawn(id) cannot
  // change.
  for (const auto& [id, fish] : std::exchange(fishes, {})) fish->Despawn();
  for (const auto& [id, fish] : std::exchange(pondFishes, {})) fish->Despawn();
}
