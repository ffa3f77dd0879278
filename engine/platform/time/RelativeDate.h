#pragma once

#include "engine/platform/time/DateTime.h"

#include <optional>
#include <string_view>

namespace engine {

// Reads texts such as "now+00:05:00", or "today-2.12:00:00", which counts from midnight. Returns an empty optional for
// any other text.
std::optional<DateTime> ReadRelativeDate(std::string_view text, DateTime now);

}  // namespace engine
