#pragma once

#include "engine/platform/time/DateTime.h"

#include <string>
#include <string_view>

// Returns the date in the given pattern. Its parts are yyyy, yy, MMMM (the month's English name), MM, M, dd, d, HH, H,
// hh, h, mm, m, ss, s and tt (AM or PM). "/" becomes the separator of the player's language, and anything else stays as
// it is. The pattern "D" alone is the long date of that language.
std::string FormatDate(engine::DateTime time, std::string_view pattern);
