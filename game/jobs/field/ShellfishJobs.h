#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/Action.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

namespace Kivra {
class ShellfishCollectAck;
}

// Jobs for the shellfish on the beach. The server does not say where they lie, so each takes a free slot.
namespace Jobs {

void SetShellfishData(const std::vector<std::shared_ptr<Kivra::Shellfish>>& shellfishList);
void ApplyShellfish();
engine::Routine ApplyShellfishChange(Changes<Kivra::ShellfishChangeBase> changes);
// Like ApplyShellfishChange(), but first the player's character walks to the shellfish that was taken and digs it up.
// Calls `collectedHandler` at the end.
engine::Routine ApplyShellfishChangeWithAction(Changes<Kivra::ShellfishChangeBase> changes,
                                               Core::Action<> collectedHandler);
// Applies the answer to a request for the shellfish at `position`. If `isStillHere` is true, the character digs it up
// before the player gets the reward; if the player has turned to something else, the reward comes at once. After a
// refusal the character is only disappointed. `onEnd` gets whether the shellfish was gathered.
void FinishShellfishCollect(const Kivra::ShellfishCollectAck& ack, engine::Vector3 position, bool isStillHere,
                            Core::Action<bool> onEnd);

}  // namespace Jobs
