/*
 * Checks the meshes that draw the grid by counting their corners and the triangles that face a
 * given point. MakeMesh creates a component together with the mesh parts and collider child it
 * works with. ShapeOf then reads the generated data, and Facing tells whether the triangles are
 * wound the right way.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "game/data/DataManager.h"
#include "game/world/grid/FocusGrid.h"
#include "game/world/grid/meshes/PlacementGrids.h"
#include "game/world/grid/meshes/RegionGrids.h"
#include "tests/support/game/CellsTest.h"

namespace {

class GridMeshes : public CellsTest {
 protected:
  template <class T>
  T* MakeMesh(std::string_view component) {
    return Make<T>(
        fmt::format(R"(<MeshFilter/><MeshRenderer/><{}/><object name="Collider"><BoxCollider/></object>)", component));
  }
  static const engine::MeshData& ShapeOf(const GridMesh* grid) {
    return grid->GetComponent<engine::MeshFilter>()->mesh->Data();
  }
  // Returns the number of triangles whose front can be seen from `eye`.
  static int Facing(const engine::MeshData& shape, const engine::Vector3& eye) {
    int count = 0;
    auto& corners = shape.triangles.at(0);
    for (std::size_t i = 0; i < corners.size(); i += 3) {
      auto &a = shape.positions[corners[i]], &b = shape.positions[corners[i + 1]], &c = shape.positions[corners[i + 2]];
      // The cross product is the front's direction. Corners (0, 0, 0), (0, 0, 1) and (1, 0, 0)
      // give (0, 1, 0), which an eye above can see. A triangle seen edge-on gives 0 and is not
      // counted.
      count += Dot(Cross(b - a, c - a), eye - a) > 0;
    }
    return count;
  }
};

TEST_F(GridMeshes, AFrameKeepsItsBorder) {
  auto* frame = MakeMesh<FocusGrid>("FocusGrid");
  frame->GenerateMesh(9, 9, 3000);
  // The second, smaller shape has to replace the first completely.
  frame->GenerateMesh(2, 3, 3000);
  // Four by four corners enclose nine patches, which are the 18 triangles counted below.
  ASSERT_EQ(ShapeOf(frame).positions.size(), 16u);
  // The half sizes are 1 and 1.5, so this inner corner lies 0.6 inside on both axes.
  EXPECT_LT(Distance(ShapeOf(frame).positions[6], {0.4f, 0, -0.9f}), 1e-5f);
  EXPECT_EQ(Facing(ShapeOf(frame), {0, 5, 0}), 18);
}

TEST_F(GridMeshes, ABoxFacesOutwardsAndTakesTouchesOnlyWhenAsked) {
  auto* box = MakeMesh<PlacementCubeGrid>("PlacementCubeGrid");
  box->SetArea({1, 3, 0, 1}, 2, 1, false, false);
  // Top and bottom have 3 * 2 patches each, and the sides 3 and 2. That makes 22 patches, or 132
  // indices.
  EXPECT_EQ(ShapeOf(box).triangles[0].size(), 3u * 2 * (6 + 6 + 3 + 3 + 2 + 2));
  // From the middle of the box no front is visible, so all of them point outwards.
  EXPECT_EQ(Facing(ShapeOf(box), {2, 2, 0.5f}), 0);
  EXPECT_EQ(box->GetComponentInChildren<engine::BoxCollider>(), nullptr);
  box->SetArea({1, 3, 0, 1}, 2, 1, true, true);
  auto* collider = box->GetComponentInChildren<engine::BoxCollider>();
  ASSERT_NE(collider, nullptr);
  EXPECT_EQ(collider->Center(), engine::Vector3(2, 2, 0.5f));
  EXPECT_EQ(collider->Size(), engine::Vector3(3, 2, 2));
}

TEST_F(GridMeshes, TheEstateIsShownWithoutItsWildLand) {
  ASSERT_TRUE(DataManager::Instance().IsOutdoor());
  LoadTown({"...", "eee", "..."});
  grids.SetOccupied(true, {-1, -1, 0, 0}, GridOccupants::Site);
  auto* region = MakeMesh<RegionGrid>("RegionGrid");
  region->gridAttribute = GridAttributes::Estate;
  Pass(0.1);
  // The site covers the first of three estate cells. The two left have 3 * 2 corners and four
  // triangles.
  ASSERT_EQ(ShapeOf(region).positions.size(), 6u);
  EXPECT_EQ(ShapeOf(region).positions.front(), engine::Vector3(-0.5f, 0, -0.5f));
  EXPECT_EQ(Facing(ShapeOf(region), {0, 5, 0}), 4);
}

}  // namespace
