#pragma once

#include "engine/platform/time/DateTime.h"

inline namespace EpochTimeExtensions {

// The date and time in UTC of so many seconds since 1970.
constexpr engine::DateTime ToDateTimeFromEpoch(std::int64_t intDate) {
  return engine::DateTime::FromUnixSeconds(intDate);
}

}  // namespace EpochTimeExtensions
