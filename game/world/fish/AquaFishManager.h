/*
 * Declares the owner of the controllers for the fish in an aquarium.
 */
#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/wire/Forward.h"

#include <memory>

namespace engine {
class BoxCollider;
}
class AquaFishController;

// The fish in the aquarium that the player is in.
class AquaFishManager final : public ManagerBase<AquaFishManager> {
 public:
  std::shared_ptr<AquaFishController> Spawn(const std::shared_ptr<Kivra::Fish>& fish, engine::BoxCollider* boundary);
  void Despawn(InstanceID id);
  void UnloadIndoor() override;
  // Leaving the town clears the fish too, whatever the flag says.
  void UnloadTown(bool) override { UnloadIndoor(); }

  // Take fish out through Despawn(), which also tells the controller to go; Remove() alone would
  // not.
  KVList<InstanceID, std::shared_ptr<AquaFishController>> Ctrls;
};
