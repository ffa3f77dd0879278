#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

#include <cstdint>

// The mixer of decorations. (The beginning of it.)
namespace NetworkHelper {

// A visitor makes it faster. The handler hears of a failure.
Context SendArtifactMixerHelp(std::int64_t artifactMixerNo, GOAction<>::Pointer ackHandler = {});

}  // namespace NetworkHelper
