#pragma once

#include "game/data/GridPos.h"
#include "schema/design/Forward.h"

#include <memory>

// A building site of the town. (The beginning of it.)
class SiteData {
 public:
  std::int32_t SlotId = 0;
  ::GridPos GridPos;
  Kivra::Blueprint::Direction Direction{};
  std::shared_ptr<Kivra::Blueprint::Site> SiteRef;
};
