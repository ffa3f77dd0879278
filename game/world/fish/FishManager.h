#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <memory>

namespace engine {
class SceneObject;
}
class FishController;
class FishFlockController;
class PondFishController;

// The fish that have come to a player's cork, in the open water and in the pond.
class FishManager final : public ManagerBase<FishManager> {
 public:
  FishManager();

  std::shared_ptr<FishController> SpawnFish(std::shared_ptr<const Kivra::Blueprint::Fish> row,
                                            engine::SceneObject* cork);
  // SpawnFishFlock() returns a flock that the caller owns. This manager keeps only the flock's fish.
  std::shared_ptr<FishFlockController> SpawnFishFlock(engine::SceneObject* cork, std::int32_t targetFishRefID,
                                                      Kivra::Blueprint::FishHabitat habitat);
  std::shared_ptr<PondFishController> SpawnPondFish(const Kivra::Blueprint::Fish& row, engine::SceneObject* cork,
                                                    const engine::Vector3& spawnPoint);
  std::shared_ptr<FishController> FindFish(const InstanceID& id) const { return fishes.Find(id); }
  std::shared_ptr<PondFishController> FindPondFish(const InstanceID& id) const { return pondFishes.Find(id); }
  void Despawn(InstanceID id);

  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<FishController>> fishes;
  KVList<InstanceID, std::shared_ptr<PondFishController>> pondFishes;

 private:
  std::int64_t fishID = 0;
};
