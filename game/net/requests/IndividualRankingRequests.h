#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

#include <cstdint>
#include <memory>

namespace Kivra {
class IndividualRankingBagAck;
class IndividualRankingDeliverAck;
class IndividualRankingGetDeliverableAck;
}  // namespace Kivra

// Requests about the delivery contest, in which players deliver goods for points.
namespace IndividualRankingMatch::NetworkHelper {

using ::NetworkHelper::Context;

// Fetches the contest. Calls `callback` also if no contest is running.
Context SendIndividualRanking(Core::Action<std::shared_ptr<Kivra::IndividualRankingBagAck>> callback);
// Fetches what the player can deliver. This request and the next one tell the player if the contest is over.
Context SendIndividualRankingGetDeliverable(
    Core::Action<std::shared_ptr<Kivra::IndividualRankingGetDeliverableAck>> callback);
// The payment for the goods begins to fly in before `callback` is called.
Context SendIndividualRankingDeliver(std::int64_t rankingId, std::int32_t stuffRef, std::int32_t deliverAmount,
                                     Core::Action<std::shared_ptr<Kivra::IndividualRankingDeliverAck>> callback);

}  // namespace IndividualRankingMatch::NetworkHelper
