#pragma once

#include "game/world/grid/IndoorLayer.h"
#include "schema/design/Forward.h"

// The walls of a room: two bits for each side of a cell.
class IndoorEdges final : public IndoorLayer {
 public:
  using Direction = Kivra::Blueprint::Direction;
  // Characters can pass neither a Wall nor a Blocked side, but things can only hang on a Wall.
  enum class EdgeAttr { None, Wall, Blocked };

  // GetDirectionMask() returns 0 unless the direction is one of the four sides.
  static std::uint8_t GetDirectionMask(Direction direction);
  static EdgeAttr GetAttribute(std::uint8_t edges, Direction direction);
  static std::uint8_t SetAttribute(std::uint8_t edges, Direction direction, EdgeAttr attr);

 private:
  void WarnOfMismatch() const override;
};
