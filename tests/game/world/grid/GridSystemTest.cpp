/*
 * Loads small towns and rooms drawn as text, marks things on their cells, and asks the grid system
 * what still fits, who can walk and where something may go. Rectangles are written as first and
 * last x, then first and last y, with both ends included. The same marks serve building, walking,
 * searching and the overlay, so the tests set them in one way and read them in another. Each mark
 * is a flag that has to be removed without touching the others on its cell.
 */
#include "game/world/grid/GridSystem.h"

#include "engine/pathfinding/PathFinder.h"
#include "engine/render/materials/Texture.h"
#include "game/world/grid/CellWalk.h"
#include "game/world/grid/IndoorEdges.h"
#include "game/world/grid/PropSubGrids.h"
#include "game/world/grid/TraitPropFixture.h"
#include "game/world/objects/PlacementData.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"
#include "tests/support/game/CellsTest.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

using Direction = GridSystem::Direction;
using Cells = CellsTest;

TEST_F(Cells, LieAroundTheOriginWithTheAttributesOfTheirLayers) {
  // Four columns and two rows put x from -2 to 1 and y from -1 to 0. The first text is the row
  // with the lowest y, and cells are visited row by row, so the fifth is (-2, 0).
  LoadTown({"~.e.", "...e"});
  std::vector<GridPos> order;
  grids.ForEach(true, [&](Grid& cell) { order.emplace_back(cell.x, cell.y); });
  ASSERT_EQ(order.size(), 8u);
  EXPECT_EQ(order.front(), GridPos(-2, -1));
  EXPECT_EQ(order[4], GridPos(-2, 0));
  EXPECT_EQ(grids.GetGrid(true, -2, -1)->gridAttr, GridAttributes::MatRiver);
  EXPECT_EQ(grids.GetGrid(true, 0, -1)->gridAttr,
            GridAttributes::MatGrass | GridAttributes::Movable | GridAttributes::Walkable | GridAttributes::Estate);

  // A cell beyond the end of a row does not belong to the next row, and changes to it have no effect.
  EXPECT_EQ(grids.GetGrid(true, 2, -1), nullptr);
  grids.SetOccupied(true, {2, 2, -1, -1}, GridOccupants::Tree);
  // Asked this way, a place outside the map still yields a cell, and it must not keep the mark.
  EXPECT_FALSE(grids.GetGridByGridPos(true, 2, -1, true)->HasOccupant());
  // Counting along the rows without a check, (2, -1) would be index 4, which is this cell.
  EXPECT_FALSE(grids.GetGrid(true, -2, 0)->HasOccupant());

  grids.UnloadTown(true);
  EXPECT_EQ(grids.GetGrid(true, 0, 0), nullptr);
}

TEST_F(Cells, AMapThatClaimsMoreThanItHasIsRefused) {
  CData::GridByteData layer;
  // The claim is 3.6 billion cells, more than a signed 32-bit number holds, and no cells are
  // supplied with it.
  layer.SetWidth(60000);
  layer.SetHeight(60000);
  PutLayer("Mat", layer);
  EXPECT_THROW(grids.LoadOutdoor(1), std::runtime_error);
}

TEST_F(Cells, OnlyFreeEstateTakesABuilding) {
  LoadTown({"eee33", "eee..", "eee.."});
  Kivra::GrSize one;
  one.SetWidth(1);
  one.SetHeight(1);
  // Both marks go to the cell (0, 1). Taking the letter away must leave the tree, which is why the
  // second rectangle below does not fit.
  grids.SetOccupied(true, {0, 0, 1, 1}, GridOccupants::Tree | GridOccupants::Letter);
  grids.UnsetOccupied(true, {0, 0, 1, 1}, GridOccupants::Letter);
  struct {
    GridRect rect;
    bool fits;
  } cases[] = {{{-2, -1, -1, 1}, true},
               {{-2, 0, -1, 1}, false},
               {{-3, -2, 0, 0}, false},
               {{0, 2, -1, -1}, true},
               {{0, 1, 0, 0}, false}};
  for (auto& c : cases) EXPECT_EQ(grids.IsPlaceable(true, c.rect), c.fits) << c.rect.xMin << " " << c.rect.xMax;
  EXPECT_FALSE(grids.IsPlaceable(true, 1, -1, Direction::South, one, {})) << "the third level is never suggested";
  // The wanted cell holds the tree, so a free neighbour is proposed.
  EXPECT_EQ(grids.GetRecommendPos({0, 1}, 1, 1, {}), GridPos(0, 0));
  // The map has only three rows, so a side of four cannot fit anywhere.
  EXPECT_FALSE(grids.FindEmptyOutdoorGrid(4, 4));
}

TEST_F(Cells, WhatIsCalledFreeCanBeBuiltOnWhateverItsSizeAndDirection) {
  constexpr int kSides[] = {1, 2, 3, 4, 6, 8, 10};
  constexpr GridRect kLand{-12, 11, -12, 11};
  LoadTown(std::vector<std::string>(24, std::string(24, 'e')));
  for (int width : kSides) {
    for (int height : kSides) {
      for (Direction direction : {Direction::South, Direction::West, Direction::North, Direction::East}) {
        SCOPED_TRACE(fmt::format("{} x {}, direction {}", width, height, static_cast<int>(direction)));
        // As in the design tables, the pivot of an even side lies between two cells.
        PlacementData thing(true, {1, -1}, direction, 0);
        thing.SetSizeOffset(width, height, width % 2 == 0 ? 0.5f : 0, height % 2 == 0 ? 0.5f : 0);
        engine::Vector2 pivot(thing.PivotOffset->X(), thing.PivotOffset->Y());
        GridRect gap = thing.GetGridRect();
        // The whole land is filled and then opened exactly where the thing would stand. Just one
        // of the 576 positions may then be accepted, and it has to be the thing's own.
        grids.SetOccupied(true, kLand, GridOccupants::Tree);
        grids.UnsetOccupied(true, gap, GridOccupants::Tree);

        ForEachCell(kLand, [&](int x, int y) {
          EXPECT_EQ(grids.IsPlaceable(true, x, y, direction, *thing.AreaSize, pivot), GridPos(x, y) == thing.GridPos)
              << x << ", " << y;
        });
        // These two searches take no direction, so they can only be compared with the unturned
        // case.
        if (direction == Direction::South) {
          EXPECT_EQ(grids.GetRecommendPos({-12, -12}, width, height, pivot), thing.GridPos);
          EXPECT_TRUE(grids.FindEmptyOutdoorGrid(width, height));
        }
        // Marking by position and size has to cover the same cells as the rectangle that was
        // cleared.
        grids.SetOccupied(true, thing.GridPos, direction, *thing.AreaSize, pivot, GridOccupants::Ranch);
        EXPECT_FALSE(grids.IsPlaceable(true, 1, -1, direction, *thing.AreaSize, pivot));
        grids.UnsetOccupied(true, kLand, GridOccupants::Ranch | GridOccupants::Tree);
      }
    }
  }
}

TEST_F(Cells, AFootprintTurnsWithItsModelAndIsClearedWithoutIt) {
  LoadTown({".....", ".....", ".....", ".....", "....."});
  // Unturned, the three cells would be x = 0, 1 and 2 in row 0, with the first left free. The
  // quarter turn moves the last one from (2, 0) to (1, -1).
  auto* wing = Make<PropGrids>(
      R"(<PropGrids dimension="3 1" gridOccupant="PathObstacle" serializedValues="false,true,true"/>)", {1, 0, 0});
  wing->object->SetAngles({0, 90, 0});
  GridMarks marks = grids.SetOccupied(true, *wing);
  EXPECT_THAT(Blocked(), testing::ElementsAre(GridPos(1, -1), GridPos(1, 0)));
  // The object is gone before its cells are cleared, so the marks returned by SetOccupied have to
  // hold all that is needed.
  wing->object->DestroyNow();
  grids.UnsetOccupied(true, marks);
  EXPECT_THAT(Blocked(), testing::IsEmpty());
}

TEST_F(Cells, AFixtureIsMarkedOnAMapThatComesLaterUntilItIsDisabled) {
  auto* fixture = Make<TraitPropFixture>(
      R"(<PropGrids dimension="1 1" gridOccupant="PathObstacle" serializedValues="true"/><TraitPropFixture/>)");
  // The fixture gets time to start while there is no map, and has to be marked when one is loaded.
  Pass(0.2);
  LoadTown({"...", "...", "..."});
  EXPECT_THAT(Blocked(), testing::ElementsAre(GridPos(0, 0)));
  fixture->SetEnabled(false);
  EXPECT_THAT(Blocked(), testing::IsEmpty());
}

TEST_F(Cells, FurnitureThatLeavesACellFreesOnlyItsOwnQuarters) {
  LoadTown({"."});
  LoadRoom(3, 3);
  auto quarter = [&](const char* bits) {
    return Make<PropSubGrids>(
        fmt::format(R"(<PropSubGrids dimension="1 1" offset="-0.5 -0.5" serializedValues="{}"/>)", bits));
  };
  // The first of the four values is the quarter at (-0.25, -0.25) and the last the one at (0.25,
  // 0.25).
  auto *stool = quarter("true,false,false,false"), *lamp = quarter("false,false,false,true");
  grids.SetOccupied(false, *stool);
  grids.SetOccupied(false, *lamp);
  EXPECT_EQ(grids.GetGrid(false, 0, 0)->occupant, GridOccupants::PathObstacle_2 | GridOccupants::PathObstacle_1);
  grids.UnsetOccupied(false, *stool);
  EXPECT_TRUE(NodeAt(false, -0.25f, -0.25f).Walkable());
  EXPECT_FALSE(NodeAt(false, 0.25f, 0.25f).Walkable());
  // One blocked quarter is enough to make the whole cell count as blocked, although a path may
  // still use the free quarters.
  EXPECT_FALSE(grids.IsWalkable(false, 0, 0));
}

TEST_F(Cells, FurnitureStacksHangsAndKeepsOffPartitions) {
  LoadRoom(5, 5);
  auto piece = [](int number) { return InstanceID{IdentifierType::Furniture, number}; };
  grids.SetIndoorPlaceGridAttr(piece(1), {0, 1, 0, 0}, 1, 0, 2);       // a table
  grids.SetIndoorPlaceGridAttr(piece(2), {0, 1, -1, 0}, 0.1f, 0, 0);   // a carpet, laid under the table later
  grids.SetIndoorPlaceGridAttr(piece(3), {-2, -2, 0, 0}, 0.5f, 1, 3);  // a picture
  // The partition stands between x = 0 and x = 1 in this row. A thing over both cells is cut by
  // it, while one over 1 and 2 lies beside it.
  grids.GetPlaceGridByGridPos(1, 2).SetOccupant(GridOccupants::PartitionV);
  struct {
    const char* what;
    GridRect rect;
    float height, standsAt;  // standsAt is below 0 if the thing does not fit
  } cases[] = {{"a teapot on the table", {0, 0, 0, 0}, 0.5f, 1},
               {"too tall for the table", {0, 0, 0, 0}, 2.5f, -1},
               {"too wide for the table", {0, 1, 0, 0}, 0.5f, -1},
               {"on the carpet", {0, 1, -1, -1}, 1, 0},
               {"under the picture", {-2, -2, 0, 0}, 1, 0},
               {"before the picture", {-2, -2, 0, 0}, 1.5f, -1},
               {"through a partition", {0, 1, 2, 2}, 1, -1},
               {"along a partition", {1, 2, 2, 2}, 1, 0},
               {"out of the room", {2, 3, 1, 1}, 1, -1}};
  float at = 0;
  // The height is only read when the thing fits, so a value left from an earlier case cannot slip
  // in.
  for (auto& c : cases) EXPECT_EQ(grids.IsPlaceableIndoor(c.rect, c.height, at) ? at : -1, c.standsAt) << c.what;
  EXPECT_FALSE(grids.IsPlaceableIndoorCarpet({1, 2, -1, -1}));
  EXPECT_FALSE(grids.IsPlaceableIndoorHangable({-2, -2, 0, 0}, 0.5f, 1, at));
  // The picture reaches from 1 to 1.5, so another can begin exactly where it ends.
  EXPECT_TRUE(grids.IsPlaceableIndoorHangable({-2, -2, 0, 0}, 0.5f, 1.5f, at));
  EXPECT_FALSE(grids.IsIndoorPartitionGrid(1, 0, Direction::East)) << "it would cut the table";
  EXPECT_TRUE(grids.IsIndoorPartitionGrid(0, 0, Direction::East));
}

TEST_F(Cells, APictureGoesToTheNearestWallAndKeepsItsWallInACorner) {
  LoadRoom(5, 5);
  struct {
    GridPos from;
    Direction held;
    GridPos wall;
    Direction faces;
  } cases[] = {{{1, -1}, Direction::West, {1, -2}, Direction::South},
               {{-1, 1}, Direction::South, {-2, 1}, Direction::West},
               {{-2, -2}, Direction::West, {-2, -2}, Direction::West},
               {{-2, -2}, Direction::North, {-2, -2}, Direction::South}};
  for (auto& c : cases) {
    Direction faces{};
    Grid* wall = grids.GetIndoorClosestEdge(c.from.gridX, c.from.gridY, c.held, faces);
    EXPECT_EQ(GridPos(wall->x, wall->y), c.wall);
    EXPECT_EQ(faces, c.faces);
  }
  EXPECT_EQ(IndoorEdges::GetAttribute(0x4C, Direction::West), IndoorEdges::EdgeAttr::None);
  // Two bits belong to each direction. Clearing those of South turns 11111111 into 11001111 and
  // leaves the other six as they were.
  EXPECT_EQ(IndoorEdges::SetAttribute(0xFF, Direction::South, IndoorEdges::EdgeAttr::None), 0xCF);
}

TEST_F(Cells, SearchesAvoidWhatIsBlocked) {
  LoadTown({".....", ".....", "..~..", ".....", "....."});
  // The river is the cell (0, 0), which lies halfway on this line. The next line stays in the two
  // lowest rows.
  EXPECT_FALSE(grids.IsLineOfWalk(true, -2, -1, 2, 1));
  EXPECT_TRUE(grids.IsLineOfWalk(true, 2, -2, -2, -1));

  engine::OrderedMap<GridPos, float> heat;
  grids.GenerateEmptinessHeatMapForCharacter(true, heat, {0, 1}, 1, 1);
  // A blocked cell is left out of the map rather than entered with a low value.
  EXPECT_FALSE(heat.Contains({0, 0}));
  EXPECT_FLOAT_EQ(heat.At({0, 1}), 0.2f + 1 + 0.1f);
  EXPECT_FLOAT_EQ(heat.At({0, 2}), 0.4f);
}

TEST_F(Cells, TheOverlayShowsChangesWhenItIsUpdated) {
  LoadTown({"...", "...", "..."});
  grids.OpenOccupantTexture();
  // The rectangle runs far past the edge of the map, and only the cell (1, -1) is really there.
  grids.SetOccupied(true, {1, 200, -1, -1}, GridOccupants::Farm);
  // The origin is at pixel 128, so the cell (1, -1) is found at (129, 127). It keeps its old
  // colour until the update.
  EXPECT_EQ(grids.occupantTexture->PixelAt(129, 127), engine::Color::White());
  grids.UpdateOccupantTexture();
  EXPECT_NEAR(grids.occupantTexture->PixelAt(129, 127).a, 0.7f, 0.01f);
  EXPECT_EQ(grids.occupantTexture->PixelAt(129, 129), engine::Color::White());
  grids.CloseOccupantTexture();
}

}  // namespace
