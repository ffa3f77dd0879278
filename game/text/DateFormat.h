#pragma once

#include "engine/platform/time/DateTime.h"

#include <string>
#include <string_view>

// A date by a pattern: yyyy, yy, MMMM (the month's English name), MM, M, dd, d, HH, H, hh, h, mm, m, ss, s and tt (AM
// or PM) stand for its parts, "/" for what the player's language writes between them, anything else for itself. The
// whole pattern "D" is the long date of that language.
std::string FormatDate(engine::DateTime time, std::string_view pattern);
