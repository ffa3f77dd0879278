#pragma once

#include <cstdint>

// The town that is shown. (The beginning of it.)
class TownData {
 public:
  std::int64_t ID = 0;
};
