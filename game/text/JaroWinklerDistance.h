#pragma once

#include <string_view>

// How alike two texts are; the developer console finds commands by it.
namespace JaroWinklerDistance {

// From 0, nothing in common, to 1, the same. Letter case counts, and a common beginning counts double.
double proximity(std::string_view aString1, std::string_view aString2);
inline double distance(std::string_view aString1, std::string_view aString2) {
  return 1 - proximity(aString1, aString2);
}

}  // namespace JaroWinklerDistance
