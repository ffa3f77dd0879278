#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>
#include <vector>

class LivestockController;
class LivestockData;
namespace engine {
class SceneObject;
}

// The animals of the ranches that are shown.
class LivestockManager final : public ManagerBase<LivestockManager> {
 public:
  LivestockManager();

  // Returns nullptr if `type` is not livestock.
  std::shared_ptr<LivestockController> Spawn(IdentifierType type, const std::shared_ptr<LivestockData>& data);
  std::shared_ptr<LivestockController> Find(std::int64_t ranchNo, std::int32_t animalNo) const;
  // Returns the animal that this object shows, or nullptr.
  std::shared_ptr<LivestockController> Find(const engine::SceneObject* animal) const;
  void Despawn(std::int64_t ranchNo, std::int32_t animalNo);
  // Removes the animals that the player was about to buy.
  void DespawnDummy();
  // Called when the player has chosen another graphics quality.
  void ApplyQualitySetting();
  void UnloadTown(bool switchTown) override;

  std::vector<std::shared_ptr<LivestockController>> Ctrls;

 private:
  void Dismiss(std::shared_ptr<LivestockController> animal);
};
