#pragma once

#include "schema/design/Forward.h"

#include <memory>

// A factory of the town. (The beginning of it.)
class FactoryData {
 public:
  std::shared_ptr<Kivra::Blueprint::FactorySkin> ActiveSkinRef;
};
