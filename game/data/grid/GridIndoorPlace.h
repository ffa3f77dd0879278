#pragma once

#include "game/data/grid/Grid.h"
#include "game/foundation/grid/InstanceID.h"

#include <vector>

// How a design of furniture is placed; its record has the number.
enum class FurniturePlacement : std::int16_t { Carpet = 0, Standing = 1, Table = 2, Hanging = 3, Ceiling = 6 };
constexpr bool Hangs(FurniturePlacement type) {
  return type == FurniturePlacement::Hanging || type == FurniturePlacement::Ceiling;
}

// A slot, half a unit high, that a piece of furniture takes of the space above a cell.
struct GridObjectAttribute {
  FurniturePlacement placementType;
  std::int32_t occupyIndex;
  InstanceID propId;
};

// A cell of a room. Furniture is stacked on it: a table, and a lamp on the table. Pictures hang above it at a height of
// their own. How a piece is placed stands in its design record.
class GridIndoorPlace final : public Grid {
 public:
  static constexpr float MaxGridHeight = 3;
  static constexpr float UnitGridHeight = 0.5f;

  GridIndoorPlace(int x, int y, GridAttributes attr = GridAttributes::None) : Grid(x, y, attr) {}

  // The target height is that of a hanging piece; others go on top of what is there. The type is a FurniturePlacement.
  void SetOccupyAttribute(const InstanceID& propId, float objHeight, float targetHeight, std::int16_t placementType);
  void RemoveOccupyAttribute(const InstanceID& propId, float objHeight, float targetHeight, std::int16_t placementType);
  // Whether a piece of that height would run into another one if it were put at the target height.
  bool IsIntersectIndex(float objHeight, float targetHeight) const;
  // The number of the piece that others can be put on; 0 when there is none.
  std::int64_t IsIntersectFurniture() const;

  float currentHeight = 0;  // of what is stacked here
  std::vector<GridObjectAttribute> gridObjAttibute;
};
