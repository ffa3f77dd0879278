#pragma once

#include <string_view>

// The similarity of two texts, by which the developer console finds commands.
namespace JaroWinklerDistance {

// proximity() returns a value from 0 (nothing in common) to 1 (equal). Letter case matters.
double proximity(std::string_view aString1, std::string_view aString2);
inline double distance(std::string_view aString1, std::string_view aString2) {
  return 1 - proximity(aString1, aString2);
}

}  // namespace JaroWinklerDistance
