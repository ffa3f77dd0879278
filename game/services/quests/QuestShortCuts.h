#pragma once

#include "schema/design/Forward.h"

#include <cstdint>

// Shortcuts that lead the player to what a task needs.
namespace ShortCutHelper {

// Shows the player the way, or opens the screen. Returns false if there is nothing to lead to.
bool DoShortCut(Kivra::Blueprint::QuestShortCutType type, std::int32_t parameter);

}  // namespace ShortCutHelper
