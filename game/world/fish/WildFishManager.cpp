/*
 * Sends flocks of wild fish through the river and the sea and holds them until they are removed.
 * Once a scene is prepared, a timer tries every 15 seconds to add one flock for each of the two
 * kinds of water. Flocks stand in `flocks` and single fish in `Ctrls`, and both take their IDs
 * from the counter fishID. UnloadTown ends the timer and empties both lists.
 */
#include "game/world/fish/WildFishManager.h"

#include "engine/reactive/Observable.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/design/Contents.h"
#include "game/foundation/curves/SplineIterator.h"
#include "game/world/fish/FishControllers.h"
#include "schema/design/Fish.h"

#include <algorithm>

using Kivra::Blueprint::FishHabitat;

WildFishManager::WildFishManager() {
  // The handler captures `this` and stays subscribed for the process, so the manager must live as
  // long.
  auto prepare = [this](const WorldEventManager::Event&) {
    for (const auto& [id, fish] : Ctrls) fish->ResetPhysics();
    AwaitFlocks();
  };
  WorldEventManager::Instance().OnScenePrepareAsObservable().Subscribe(prepare).ForTheProcess();
}

// Called for each scene, because a timer ends with the town in which it was set.
void WildFishManager::AwaitFlocks() {
  constexpr double kSecondsBetweenFlocks = 15;
  auto send = [this] {
    const auto& town = DataManager::Instance().Town;
    // Tested at each tick, so a tick outside the default town passes without a flock and the timer
    // runs on.
    if (!GameManager::IsTownActive() || !town || town->TownRefID != GameConfig::Contents::TownRefID_Default) return;
    for (FishHabitat habitat : {FishHabitat::River, FishHabitat::Sea}) TryGenerateFishFlock(habitat);
  };
  nextFlocks = engine::Timer(kSecondsBetweenFlocks, kSecondsBetweenFlocks).Subscribe(send);
}

void WildFishManager::UnloadTown(bool) {
  nextFlocks = {};
  flocks.clear();
  // Ctrls is emptied before the first fish despawns, so a call back into the manager cannot
  // disturb the loop.
  for (const auto& [id, fish] : std::exchange(Ctrls, {})) fish->Despawn();
}

std::shared_ptr<WildFishFlockController> WildFishManager::SpawnFlock(FishHabitat habitat) {
  auto flock = std::make_shared<WildFishFlockController>(++fishID, habitat);
  flock->MakeFlock();
  // Drops an empty flock. A flock is removed when its leader disappears, and an empty one has no leader.
  if (!flock->fishes.empty()) flocks.push_back(flock);
  return flock;
}

void WildFishManager::TryGenerateFishFlock(FishHabitat habitat) {
  auto isInTheWay = [habitat](const auto& flock) {
    // A flock at 0.4 of its path holds back the next one; at 0.5 it no longer does.
    return flock->Habitat == habitat && flock->PathIterator->GetOffsetPercent() < 0.5f;
  };
  if (std::ranges::none_of(flocks, isInTheWay)) SpawnFlock(habitat);
}

std::shared_ptr<WildFishController> WildFishManager::Spawn(std::int64_t flockID, FishRow row, bool leader,
                                                           std::shared_ptr<SplineIterator> pathIterator,
                                                           const engine::Vector3& positionOffset) {
  auto fish = std::make_shared<WildFishController>(
      ++fishID, std::move(row), PlaceInFlock{flockID, leader, std::move(pathIterator), positionOffset});
  Ctrls.Add(fish->ID(), fish);
  return fish;
}

void WildFishManager::Despawn(InstanceID id) {
  if (auto fish = Ctrls.Find(id)) {
    fish->Despawn();
    Ctrls.Remove(id);
    return;
  }
  auto found = std::ranges::find_if(flocks, [&id](const auto& flock) { return flock->ID() == id; });
  if (found == flocks.end()) return;
  // Keeps the flock alive after the erase, which drops the list's pointer and invalidates `found`.
  auto flock = *found;
  flocks.erase(found);
  flock->DestroyFishes();
}

void WildFishManager::Dismiss(const engine::Vector3& spot) {
  for (const auto& flock : flocks) flock->DismissFlock(spot);
}
