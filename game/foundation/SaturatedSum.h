#pragma once

#include <concepts>
#include <limits>

// Adds two amounts without overflow: the sum stops at the limits of its type. For amounts that come from the servers.
template <std::signed_integral T>
constexpr T SaturatedSum(T a, T b) {
  T sum;
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return b > 0 ? std::numeric_limits<T>::max() : std::numeric_limits<T>::min();
}
