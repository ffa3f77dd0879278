#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

#include <cstdint>
#include <vector>

// The mixer of decorations. An ackHandler follows every answer, unless it says otherwise.
namespace NetworkHelper {

// Throws those decorations in, one for each slot. The event is 0 when none is on.
Context SendArtifactMixerItemAdd(std::int32_t eventRef, std::int64_t artifactMixerNo,
                                 std::vector<std::int32_t> itemRefList, GOAction<>::Pointer ackHandler = {});
Context SendArtifactMixerItemRewardCollect(std::int64_t artifactMixerNo);
Context SendArtifactMixerItemFinishNow(std::int64_t artifactMixerNo, std::int32_t costCrystal,
                                       GOAction<>::Pointer ackHandler = {});
Context SendArtifactMixerSlotAdd(std::int64_t artifactMixerNo, GOAction<>::Pointer ackHandler = {});
// A visitor makes it faster. The handler hears of a failure.
Context SendArtifactMixerHelp(std::int64_t artifactMixerNo, GOAction<>::Pointer ackHandler = {});

}  // namespace NetworkHelper
