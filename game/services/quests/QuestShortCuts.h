#pragma once

#include "schema/design/Forward.h"

#include <cstdint>

// The ways to what fulfils a task, by their kinds.
namespace ShortCutHelper {

// Shows the player the way, or opens the screen. False when there is nothing to be found.
bool DoShortCut(Kivra::Blueprint::QuestShortCutType type, std::int32_t parameter);

}  // namespace ShortCutHelper
