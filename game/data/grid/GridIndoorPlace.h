#pragma once

#include "game/data/grid/Grid.h"
#include "game/foundation/grid/InstanceID.h"

#include <vector>

// How a piece of furniture is placed. The numbers are those in its design record.
enum class FurniturePlacement : std::int16_t { Carpet = 0, Standing = 1, Table = 2, Hanging = 3, Ceiling = 6 };
constexpr bool Hangs(FurniturePlacement type) {
  return type == FurniturePlacement::Hanging || type == FurniturePlacement::Ceiling;
}

// A slot in the space above a cell, with the piece of furniture that fills it. Slots are half a unit high, so a higher
// piece fills several.
struct GridObjectAttribute {
  FurniturePlacement placementType;
  std::int32_t occupyIndex;
  InstanceID propId;
};

// A cell of a room. Furniture can be stacked on it, such as a lamp on a table, and pictures hang above it at a height
// of their own. The design record of a piece tells how it is placed.
class GridIndoorPlace final : public Grid {
 public:
  static constexpr float MaxGridHeight = 3;
  static constexpr float UnitGridHeight = 0.5f;

  GridIndoorPlace(int x, int y, GridAttributes attr = GridAttributes::None) : Grid(x, y, attr) {}

  // `placementType` is a FurniturePlacement. `targetHeight` is used for hanging pieces only: others go on top of the
  // stack.
  void SetOccupyAttribute(const InstanceID& propId, float objHeight, float targetHeight, std::int16_t placementType);
  void RemoveOccupyAttribute(const InstanceID& propId, float objHeight, float targetHeight, std::int16_t placementType);
  // Whether a piece of height `objHeight` would overlap another one if it were put at `targetHeight`.
  bool IsIntersectIndex(float objHeight, float targetHeight) const;
  // Returns the number of the piece on which others can be put, or 0 if there is none.
  std::int64_t IsIntersectFurniture() const;

  float currentHeight = 0;  // height of the furniture that is stacked here
  std::vector<GridObjectAttribute> gridObjAttibute;
};
