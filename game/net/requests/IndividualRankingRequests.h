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

// The match in which players deliver goods for points.
namespace IndividualRankingMatch::NetworkHelper {

using ::NetworkHelper::Context;

// The callback also hears that no match is on.
Context SendIndividualRanking(Core::Action<std::shared_ptr<Kivra::IndividualRankingBagAck>> callback);
// What the player can deliver. When the match is over they are told so, here as below.
Context SendIndividualRankingGetDeliverable(
    Core::Action<std::shared_ptr<Kivra::IndividualRankingGetDeliverableAck>> callback);
// What it pays flies in at once.
Context SendIndividualRankingDeliver(std::int64_t rankingId, std::int32_t stuffRef, std::int32_t deliverAmount,
                                     Core::Action<std::shared_ptr<Kivra::IndividualRankingDeliverAck>> callback);

}  // namespace IndividualRankingMatch::NetworkHelper
