#pragma once

#include "schema/design/Forward.h"

#include <array>
#include <cstdint>

// Floor tiles, waterways and fences are drawn as pieces that join. Which piece a cell gets, and how it is turned,
// depends on which of its neighbours have the same covering.

struct GridFloorAttr {
  std::int32_t selectedNo;
  Kivra::Blueprint::Direction selectedDir;
};
using GridFenceAttr = GridFloorAttr;

namespace GridFloor {

// By the neighbours. They count like this, x growing to the right and y downwards:
//     4   2   1
//    16       8
//   128  64  32
const std::array<GridFloorAttr, 256>& FloorAttrList();

}  // namespace GridFloor

namespace GridFence {

// By the neighbours: the one at y - 1 counts 1, at x + 1 2, at x - 1 4, at y + 1 8.
const std::array<GridFenceAttr, 16>& FenceAttrList();

}  // namespace GridFence
