#pragma once

#include "engine/platform/time/DateTime.h"

#include <optional>
#include <string_view>

namespace engine {

// What "now+00:05:00" means at this moment, or "today-2.12:00:00", which counts from midnight. Nothing for any other
// text.
std::optional<DateTime> ReadRelativeDate(std::string_view text, DateTime now);

}  // namespace engine
