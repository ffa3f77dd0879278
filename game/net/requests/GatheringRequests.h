#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <vector>

namespace Kivra {
class ShellfishCollectAck;
}
class AnimalController;

// What is found in the wild.
namespace NetworkHelper {

// The handler gets every answer, and whether the player is still at what they were at (UIManager::StillHere). It sees
// to the shellfish and the reward: see Jobs::FinishShellfishCollect.
Context SendShellfishCollect(std::vector<std::int32_t> shellfishNoList,
                             Core::Action<std::shared_ptr<Kivra::ShellfishCollectAck>, bool> ackHandler);
// What it drops flies in from that place. Nothing is sent while the animal is locked.
Context SendAnimalKick(const std::shared_ptr<AnimalController>& ctrl, engine::Vector3 position);
// A fish has bitten. One of the two handlers runs.
Context SendFishing(std::int32_t fishingFloatRefID, Kivra::Blueprint::FishHabitat habitat, Core::Action<> ackHandler,
                    Core::Action<> errorHandler);
Context SendFishFillet(std::int32_t fishRefID, std::int32_t grade, std::int32_t size);

}  // namespace NetworkHelper
