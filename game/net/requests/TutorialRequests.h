#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include <cstdint>

namespace NetworkHelper {

// Saves how far a tutorial has come. `tutorialRef` is 0 for the main one. Calls `ackHandler` after success, and also
// after a failure if the tutorial is being closed.
Context SendTutorialSave(std::int32_t tutorialRef, Kivra::TutorialState state, Core::Action<> ackHandler);

}  // namespace NetworkHelper
