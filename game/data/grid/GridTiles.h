#pragma once

#include "schema/design/Forward.h"

#include <array>
#include <cstdint>

// Floor tiles, waterways and fences are drawn with pieces that join. The piece for a cell and its direction depend on
// which neighbours have the same covering.

struct GridFloorAttr {
  std::int32_t selectedNo;
  Kivra::Blueprint::Direction selectedDir;
};
using GridFenceAttr = GridFloorAttr;

namespace GridFloor {

// Returns the piece for each combination of neighbours. The index is the sum of these numbers for the neighbours with
// the same covering (x grows to the right, y downwards):
//     4   2   1
//    16       8
//   128  64  32
const std::array<GridFloorAttr, 256>& FloorAttrList();

}  // namespace GridFloor

namespace GridFence {

// Returns the piece for each combination of neighbours. The index is the sum of 1 for a fence at y - 1, 2 at x + 1, 4
// at x - 1 and 8 at y + 1.
const std::array<GridFenceAttr, 16>& FenceAttrList();

}  // namespace GridFence
