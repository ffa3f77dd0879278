#pragma once

#include "engine/platform/time/DateTime.h"

#include <string>
#include <vector>

// What the client believes the player has, what the HUD shows of it, and what stands in the town: a sorted line for
// each thing. After any play it has to be what a fresh sign-in brings. Of what is finished by now, the time does
// not count.
std::vector<std::string> KnownState(engine::DateTime now);
