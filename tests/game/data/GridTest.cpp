/*
 * Checks the grid's arithmetic and storage: rounding positions to cells, rectangles, what blocks a
 * cell, stacking indoors, choosing floor and fence pieces, and packed layers of bits and bytes.
 * Each test builds its own small values and needs no fixture. Writes outside a layer are ignored
 * and reads there give nothing, which the last test probes at the borders.
 */
#include "game/data/grid/GridIndoorPlace.h"
#include "game/data/grid/GridLayers.h"
#include "game/data/grid/GridTiles.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/GridRect.h"
#include "schema/design/Building.h"
#include "schema/map/Grid.h"

#include <gtest/gtest.h>

namespace {

using Kivra::Blueprint::Direction;
constexpr InstanceID kTable{IdentifierType::Furniture, 7, 0}, kPicture{IdentifierType::Furniture, 8, 0};

TEST(GridPos, RoundsHalvesToEven) {
  EXPECT_EQ(GridPos(engine::Vector2{2.5f, -2.5f}), GridPos(2, -2));
  EXPECT_EQ(GridPos(engine::Vector2{3.5f, 0.49f}), GridPos(4, 0));
  GridPos pos(3, 1);
  // A quarter turn takes (x, y) to (-y, x).
  pos.Rotate(engine::kPi / 2);
  EXPECT_EQ(pos, GridPos(-1, 3));
  EXPECT_FLOAT_EQ(GridPos(0, 0).Distance({3, 4}), 5);
}

TEST(GridRect, CountsItsBounds) {
  // The bounds are inclusive, so 0 to 2 is three cells wide, and sharing cell 2 is enough to
  // intersect.
  GridRect rect{0, 2, 0, 0};
  EXPECT_EQ(rect.sizeX(), 3);
  EXPECT_EQ(rect.sizeY(), 1);
  EXPECT_TRUE(rect.IsIntersect({2, 5, 0, 0}));
  EXPECT_FALSE(rect.IsIntersect({3, 5, 0, 0}));
  EXPECT_TRUE(rect.IsInRect({1, 2, 0, 0}));
  // The position is compared unrounded: 0.5 lies beyond the upper bound 0, though GridPos would
  // round it to 0.
  EXPECT_FALSE(rect.IsInRectPos({1, 0.5f}));
}

TEST(Grid, IsWalkableUnlessSomethingIsInTheWay) {
  Grid cell(-3, 70000 - 65536, GridAttributes::Walkable | GridAttributes::MatGrass, GridElement::Wood);
  EXPECT_EQ(cell.GridX(), -3);
  EXPECT_EQ(cell.MatrialAttribute(), GridAttributes::MatGrass);
  cell.SetOccupant(GridOccupants::Npc);
  EXPECT_TRUE(cell.IsWalkable());
  cell.SetOccupant(GridOccupants::PathObstacle_2);
  EXPECT_FALSE(cell.IsWalkable());
  // Clearing PathObstacle also clears PathObstacle_2 but leaves the Npc, which does not block
  // walking.
  cell.UnsetOccupant(GridOccupants::PathObstacle);
  EXPECT_TRUE(cell.IsWalkable());
  EXPECT_TRUE(cell.HasOccupant());

  cell.SetEdgeAttribute(Direction::East, EdgeAttributes::Blocked | EdgeAttributes::WallMountable);
  EXPECT_EQ(cell.edgeAttr, 0x22u);
  EXPECT_TRUE(cell.TestEdgeAttribute(Direction::East, EdgeAttributes::WallMountable));
  EXPECT_FALSE(cell.TestEdgeAttribute(Direction::North, EdgeAttributes::Blocked));
}

TEST(GridIndoorPlace, StacksFurnitureAndHangsPictures) {
  GridIndoorPlace cell(0, 0);
  // Height is divided into slots of one half: the table, 1.2 tall from 0, takes slots 0 to 2, and
  // the picture, 0.5 tall from 1, takes just slot 2.
  cell.SetOccupyAttribute(kTable, 1.2f, 0, 2);
  ASSERT_EQ(cell.gridObjAttibute.size(), 3u);
  EXPECT_EQ(cell.gridObjAttibute[2].occupyIndex, 2);
  cell.SetOccupyAttribute(kPicture, 0.5f, 1, 3);
  EXPECT_EQ(cell.gridObjAttibute[3].occupyIndex, 2);
  EXPECT_FLOAT_EQ(cell.currentHeight, 1.2f) << "what hangs adds no height";

  EXPECT_EQ(cell.IsIntersectFurniture(), 7);
  EXPECT_TRUE(cell.IsIntersectIndex(0.5f, 1)) << "in the table";
  EXPECT_FALSE(cell.IsIntersectIndex(0.5f, 1.5f)) << "above both";
  EXPECT_FALSE(cell.IsIntersectIndex(0, 0)) << "a carpet is in nobody's way";

  cell.RemoveOccupyAttribute({IdentifierType::Furniture, 9, 0}, 1, 0, 2);
  EXPECT_FLOAT_EQ(cell.currentHeight, 1.2f);
  // The one entry left is the picture's, and it does not hold up currentHeight.
  cell.RemoveOccupyAttribute(kTable, 1.2f, 0, 2);
  EXPECT_EQ(cell.currentHeight, 0);
  EXPECT_EQ(cell.gridObjAttibute.size(), 1u);
}

TEST(GridTiles, JoinWithTheirNeighbours) {
  struct {
    // This is a mask of eight bits, not a count: 0 is a lone floor, 255 a surrounded one, and 11
    // sets bits 0, 1 and 3.
    int neighbours, piece;
    Direction direction;
  } floors[] = {{0, 1, Direction::South},    {11, 13, Direction::West}, {80, 5, Direction::East},
                {126, 15, Direction::South}, {188, 2, Direction::West}, {255, 14, Direction::North}};
  for (auto& floor : floors) {
    auto& piece = GridFloor::FloorAttrList()[floor.neighbours];
    EXPECT_EQ(piece.selectedNo, floor.piece) << floor.neighbours;
    EXPECT_EQ(piece.selectedDir, floor.direction) << floor.neighbours;
  }
  EXPECT_EQ(GridFence::FenceAttrList()[15].selectedNo, 4);
  EXPECT_EQ(GridFence::FenceAttrList()[13].selectedDir, Direction::West);
}

TEST(GridLayers, KeepBitsAndBytes) {
  CData::GridBitData bits;
  // Each row starts on a new word, so 33 columns need two words per row and four in all. Column 31
  // of row 0 is the sign bit of word 0, and column 32 of row 1 is bit 0 of word 3. Column 33 would
  // fit into the padding of word 1, but it is outside the width and ignored.
  GridBitDataExtensions::Initialize(bits, 33, 2);
  GridBitDataExtensions::Set(bits, 32, 1, true);
  GridBitDataExtensions::Set(bits, 31, 0, true);
  GridBitDataExtensions::Set(bits, 30, 0, true);
  GridBitDataExtensions::Set(bits, 30, 0, false);
  GridBitDataExtensions::Set(bits, 33, 0, true);
  GridBitDataExtensions::Set(bits, 0, -1, true);
  EXPECT_EQ(bits.Data(), (std::vector<std::int32_t>{std::numeric_limits<std::int32_t>::min(), 0, 0, 1}));
  EXPECT_TRUE(GridBitDataExtensions::Get(bits, 31, 0));
  EXPECT_FALSE(GridBitDataExtensions::Get(bits, 33, 1));

  CData::GridByteData bytes;
  GridByteDataExtensions::Initialize(bytes, 3, 2);
  // Row 1 times width 3 plus column 2 is index 5, and 200 is stored as the signed byte 200 - 256 =
  // -56.
  GridByteDataExtensions::Set(bytes, 2, 1, 200);
  EXPECT_EQ(bytes.Data()[5], -56);
  EXPECT_EQ(GridByteDataExtensions::Get(bytes, 2, 1), 200);
  EXPECT_EQ(GridByteDataExtensions::Get(bytes, 3, 0), 0);

  bytes.SetHeight(100);  // a damaged file may claim a wrong height
  // Row 50 is within the claimed height, but its index 150 is past the six stored bytes, so the
  // write must be dropped.
  GridByteDataExtensions::Set(bytes, 0, 50, 1);
  EXPECT_EQ(GridByteDataExtensions::Get(bytes, 0, 50), 0);
  GridByteDataExtensions::Clear(bytes);
  EXPECT_EQ(bytes.Data(), std::vector<std::int8_t>(6));
}

}  // namespace
