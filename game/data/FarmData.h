#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

// A farm plot of the town. (The beginning of it.)
class FarmData {
 public:
  std::int64_t FarmID = 0;
  std::shared_ptr<Kivra::Blueprint::Farm> FarmRef;
};
