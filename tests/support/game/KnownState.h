#pragma once

#include "engine/platform/time/DateTime.h"

#include <string>
#include <vector>

// Returns what the client believes that the player has, what the HUD shows of it, and what stands in the town: sorted,
// with a line for each thing. After any play, these lines have to be the same as after a new sign-in. Times before
// `now` count as `now`, because it does not matter when something was finished.
std::vector<std::string> KnownState(engine::DateTime now);
