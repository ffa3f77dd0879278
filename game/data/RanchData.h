#pragma once

#include "schema/design/Forward.h"

#include <memory>

// A ranch of the town. (The beginning of it.)
class RanchData {
 public:
  std::shared_ptr<Kivra::Blueprint::Ranch> RanchRef;
};
