#pragma once

#include "engine/math/Color.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <type_traits>

// The material of a cell's ground, and the properties that the map's layers give it.
enum class GridAttributes : std::int32_t {
  None = 0,
  MatGround = 1,
  MatSand = 4,
  MatGrass = 8,
  MatRiver = 16,
  MatSea = 32,
  MatConcreate = 64,
  MatWater = 128,
  MatMask = 253,
  Walkable = 0x400,
  Movable = 0x800,
  Estate = 0x400000,
  Estate2 = 0x800000,
  Estate3 = 0x1000000,
  Droppable = 0x2000000,
};

// Properties of a cell's edge: characters cannot cross it, or things can be hung on it.
enum class EdgeAttributes : std::int32_t { None = 0, Blocked = 1, WallMountable = 2 };

// The kinds of objects that stand on a cell.
enum class GridOccupants : std::int32_t {
  None = 0,
  Site = 1,
  Farm = 4,
  Ranch = 8,
  Building = 16,
  Prop = 32,
  Tree = 64,
  Rock = 128,
  Relic = 256,
  Letter = 1024,
  FloorTile = 2048,
  Fence = 4096,
  PartitionV = 8192,
  PartitionR = 16384,
  Block = 32768,
  WaterWay = 65536,
  PathObstacle_0 = 0x100000,
  PathObstacle_1 = 0x200000,
  PathObstacle_2 = 0x400000,
  PathObstacle_3 = 0x800000,
  PathObstacle = 0xF00000,
  Npc = 0x40000000,
};

template <class T>
concept GridBits =
    std::is_same_v<T, GridAttributes> || std::is_same_v<T, EdgeAttributes> || std::is_same_v<T, GridOccupants>;
template <GridBits T>
constexpr T operator|(T a, T b) {
  return static_cast<T>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
template <GridBits T>
constexpr T operator&(T a, T b) {
  return static_cast<T>(static_cast<std::int32_t>(a) & static_cast<std::int32_t>(b));
}
template <GridBits T>
constexpr T operator~(T a) {
  return static_cast<T>(~static_cast<std::int32_t>(a));
}

enum class GridElement : std::int32_t { None, Fire, Water, Thunder, Wood, Rock, Dark, Light };

// A cell of the town's grid.
class Grid {
 public:
  using Direction = Kivra::Blueprint::Direction;

  static constexpr int ShiftForBlocked = 0;
  static constexpr int ShiftForWallMountable = 4;

  Grid(int x, int y, GridAttributes attr = GridAttributes::None, GridElement element = GridElement::None,
       int estateY = 0)
      : x(static_cast<std::int16_t>(x)),
        y(static_cast<std::int16_t>(y)),
        gridAttr(attr),
        gridElement(element),
        gridEstateY(estateY) {}

  int GridX() const { return x; }
  int GridY() const { return y; }

  void SetGridAttribute(GridAttributes attr) { gridAttr = gridAttr | attr; }
  // Whether the cell has any of these attributes. The other Test functions work in the same way.
  bool TestGridAttribute(GridAttributes attr) const { return (gridAttr & attr) != GridAttributes::None; }
  GridAttributes MatrialAttribute() const { return gridAttr & GridAttributes::MatMask; }

  void SetGridElement(GridElement element) { gridElement = element; }
  bool TestGridElement(GridElement element) const { return gridElement == element; }
  GridElement GetGridElement() const { return gridElement; }
  engine::Color GetElementColor() const;
  int GetGridEstateY() const { return gridEstateY; }

  // `dir` can combine several sides of the cell.
  void SetEdgeAttribute(Direction dir, EdgeAttributes attr) { edgeAttr |= EdgeMask(dir, attr); }
  bool TestEdgeAttribute(Direction dir, EdgeAttributes attr) const { return (edgeAttr & EdgeMask(dir, attr)) != 0; }

  bool HasOccupant() const { return occupant != GridOccupants::None; }
  void SetOccupant(GridOccupants bits) { occupant = occupant | bits; }
  void UnsetOccupant(GridOccupants bits) { occupant = occupant & ~bits; }
  bool TestOccupant(GridOccupants bits) const { return (occupant & bits) != GridOccupants::None; }
  // Returns true even if another character stands on the cell.
  bool IsWalkable() const {
    return TestGridAttribute(GridAttributes::Walkable) && !TestOccupant(GridOccupants::PathObstacle);
  }

  std::int16_t x, y;
  GridAttributes gridAttr;
  GridElement gridElement;
  std::int32_t gridEstateY;
  // Bits 0 to 3: directions that are blocked; bits 4 to 7: directions with a wall to hang things on.
  std::uint32_t edgeAttr = 0;
  GridOccupants occupant = GridOccupants::None;

 private:
  static std::uint32_t EdgeMask(Direction dir, EdgeAttributes attr);
};
