#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

#include <cstdint>
#include <vector>

// Requests about the mixer of decorations. `ackHandler` is called after every answer, unless a comment says otherwise.
namespace NetworkHelper {

// SendArtifactMixerItemAdd() puts these decorations into the mixer, one for each slot. `eventRef` is 0 if no event is
// on.
Context SendArtifactMixerItemAdd(std::int32_t eventRef, std::int64_t artifactMixerNo,
                                 std::vector<std::int32_t> itemRefList, GOAction<>::Pointer ackHandler = {});
Context SendArtifactMixerItemRewardCollect(std::int64_t artifactMixerNo);
Context SendArtifactMixerItemFinishNow(std::int64_t artifactMixerNo, std::int32_t costCrystal,
                                       GOAction<>::Pointer ackHandler = {});
Context SendArtifactMixerSlotAdd(std::int64_t artifactMixerNo, GOAction<>::Pointer ackHandler = {});
// Sent by a visitor to make the mixer faster. Calls `ackHandler` only after a failure.
Context SendArtifactMixerHelp(std::int64_t artifactMixerNo, GOAction<>::Pointer ackHandler = {});

}  // namespace NetworkHelper
