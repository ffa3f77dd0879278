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

// The shellfish on the beach. The server does not say where they lie: each takes a free slot.
namespace Jobs {

void SetShellfishData(const std::vector<std::shared_ptr<Kivra::Shellfish>>& shellfishList);
void ApplyShellfish();
engine::Routine ApplyShellfishChange(Changes<Kivra::ShellfishChangeBase> changes);
// The same when the player's character has walked to the first that is taken, and has dug it up.
engine::Routine ApplyShellfishChangeWithAction(Changes<Kivra::ShellfishChangeBase> changes,
                                               Core::Action<> collectedHandler);
// What the answer about the shellfish at that place brings: the digging and the reward, or a disappointed character.
// Whoever has turned to something else since they asked has the reward without the digging. Then onEnd is told whether
// it was gathered.
void FinishShellfishCollect(const Kivra::ShellfishCollectAck& ack, engine::Vector3 position, bool isStillHere,
                            Core::Action<bool> onEnd);

}  // namespace Jobs
