#pragma once

#include "engine/platform/time/DateTime.h"

inline namespace EpochTimeExtensions {

// Converts seconds since 1970 to a date and time in UTC.
constexpr engine::DateTime ToDateTimeFromEpoch(std::int64_t intDate) {
  return engine::DateTime::FromUnixSeconds(intDate);
}

}  // namespace EpochTimeExtensions
