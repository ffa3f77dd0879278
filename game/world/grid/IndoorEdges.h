#pragma once

#include "game/world/grid/IndoorLayer.h"
#include "schema/design/Forward.h"

// Where a room has walls: two bits for each side of a cell.
class IndoorEdges final : public IndoorLayer {
 public:
  using Direction = Kivra::Blueprint::Direction;
  // Things can hang on a wall, but not where the way is merely blocked.
  enum class EdgeAttr { None, Wall, Blocked };

  // A direction that is not one of the four has no bits.
  static std::uint8_t GetDirectionMask(Direction direction);
  static EdgeAttr GetAttribute(std::uint8_t edges, Direction direction);
  static std::uint8_t SetAttribute(std::uint8_t edges, Direction direction, EdgeAttr attr);

 private:
  void WarnOfMismatch() const override;
};
