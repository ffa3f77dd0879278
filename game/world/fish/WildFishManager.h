#pragma once

#include "engine/math/Vector.h"
#include "engine/reactive/Subscription.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <memory>
#include <vector>

class SplineIterator;
class WildFishController;
class WildFishFlockController;

// The flocks of fish that swim through the river and the sea. They cannot be caught.
class WildFishManager final : public ManagerBase<WildFishManager> {
 public:
  WildFishManager();
  void UnloadTown(bool switchTown) override;

  std::shared_ptr<WildFishFlockController> SpawnFlock(Kivra::Blueprint::FishHabitat habitat);
  // Adds a flock, unless another flock in the same kind of water is still in the first half of its path.
  void TryGenerateFishFlock(Kivra::Blueprint::FishHabitat habitat);
  std::shared_ptr<WildFishController> Spawn(std::int64_t flockID, std::shared_ptr<const Kivra::Blueprint::Fish> row,
                                            bool leader, std::shared_ptr<SplineIterator> pathIterator,
                                            const engine::Vector3& positionOffset);
  // Removes a fish, or a flock with all its fish.
  void Despawn(InstanceID id);
  // Lets the flocks near the spot swim away.
  void Dismiss(const engine::Vector3& spot);

  KVList<InstanceID, std::shared_ptr<WildFishController>> Ctrls;
  std::vector<std::shared_ptr<WildFishFlockController>> flocks;

 private:
  void AwaitFlocks();

  std::int64_t fishID = 0;
  engine::Subscription nextFlocks;
};
