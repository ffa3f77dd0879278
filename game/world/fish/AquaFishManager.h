#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/wire/Forward.h"

#include <memory>

namespace engine {
class BoxCollider;
}

// The fish in the aquarium that the player is in. (The beginning of it.)
class AquaFishManager final : public ManagerBase<AquaFishManager> {
 public:
  void Spawn(const std::shared_ptr<Kivra::Fish>&, engine::BoxCollider* /*boundary*/) {
    engine::Pending("AquaFishManager.Spawn");
  }
  void Despawn(const InstanceID&) { engine::Pending("AquaFishManager.Despawn"); }
};
