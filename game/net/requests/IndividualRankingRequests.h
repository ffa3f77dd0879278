#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

// The match in which players deliver goods for points. (The beginning of it.)
namespace IndividualRankingMatch::NetworkHelper {

using ::NetworkHelper::Context;

// The callback also hears that no match is on.
Context SendIndividualRanking(Core::Action<std::shared_ptr<Kivra::IndividualRankingBagAck>> callback);
// What the player could deliver. The callback also hears of a failure.
Context SendIndividualRankingGetDeliverable(
    Core::Action<std::shared_ptr<Kivra::IndividualRankingGetDeliverableAck>> callback);

}  // namespace IndividualRankingMatch::NetworkHelper
