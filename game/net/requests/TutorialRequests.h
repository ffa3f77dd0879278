#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include <cstdint>

namespace NetworkHelper {

// Saves how far a tutorial has come; number 0 is the main one. The handler runs after a success, and for a tutorial
// that is being closed in any case.
Context SendTutorialSave(std::int32_t tutorialRef, Kivra::TutorialState state, Core::Action<> ackHandler);

}  // namespace NetworkHelper
