#pragma once

#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"

#include <cstdint>

// Where something stands on the cells of the town or of a room. (The beginning of it.)
class PlacementData {
 public:
  // The place that a cancelled move returns to.
  void SetOrigin(GridPos pos, Kivra::Blueprint::Direction direction, std::int32_t element) {
    OriginPos = pos;
    OriginDir = direction;
    OriginElement = element;
  }

  GridPos OriginPos;
  Kivra::Blueprint::Direction OriginDir{};
  std::int32_t OriginElement = 0;  // of the ground under it
};
