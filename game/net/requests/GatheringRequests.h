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

// Requests to collect shellfish, kick animals, catch fish and fillet them.
namespace NetworkHelper {

// Calls `ackHandler` with every answer, and with false if the player has turned to something else meanwhile
// (UIManager::StillHere). The handler has to change the shellfish and give the reward; see
// Jobs::FinishShellfishCollect.
Context SendShellfishCollect(std::vector<std::int32_t> shellfishNoList,
                             Core::Action<std::shared_ptr<Kivra::ShellfishCollectAck>, bool> ackHandler);
// What the animal drops flies in from `position`. Nothing is sent while the animal is locked.
Context SendAnimalKick(const std::shared_ptr<AnimalController>& ctrl, engine::Vector3 position);
// Called before the player casts the float; the answer has the fish. Calls `ackHandler` after success, or else
// `errorHandler`.
Context SendFishing(std::int32_t fishingFloatRefID, Kivra::Blueprint::FishHabitat habitat, Core::Action<> ackHandler,
                    Core::Action<> errorHandler);
Context SendFishFillet(std::int32_t fishRefID, std::int32_t grade, std::int32_t size);

}  // namespace NetworkHelper
