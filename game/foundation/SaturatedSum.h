#pragma once

#include <concepts>
#include <limits>

// For amounts that come from outside and may be anything: the sum stops at the ends of its type.
template <std::signed_integral T>
constexpr T SaturatedSum(T a, T b) {
  T sum;
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return b > 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}
