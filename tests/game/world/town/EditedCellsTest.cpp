/*
 * Checks that the ways and the coloured cells follow what the player moves. Walks are measured by
 * how far the player leaves a straight row: less than half a cell if it is free, more than one if
 * something stands in it. The overlays are judged by their mesh and by the flag of the footprint.
 */
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "game/world/grid/meshes/PlacementGrids.h"
#include "tests/game/placing/EditedTown.h"

namespace {

class EditedCells : public EditedTown {
 protected:
  // Returns how far the player strays from the row while walking along it.
  float DetourAlong(int row, int from, int to) {
    CharacterBase& player = *AvatarManager::Instance().GetPlayerCharacter();
    GoTo({from, row});
    Tap(GridPos(to, row));
    float widest = 0;
    // The condition also takes the measurement, once in each round of the wait, so the widest
    // distance of the whole walk is kept.
    WaitUntil([&] {
      widest = std::max(widest, std::abs(player.currentPosition.y - static_cast<float>(row)));
      return player.CurrentGridPos() == GridPos(to, row);
    });
    return widest;
  }
  bool HasCells(const std::string& overlay) {
    // An overlay may exist without showing anything, so its mesh must have points.
    return !WaitFor(overlay)->GetComponent<engine::MeshFilter>()->mesh->Data().positions.empty();
  }
  bool IsFootprintGreen() { return WaitFor("FX_PlacementGrid")->GetComponent<PlacementGrid>()->isPlaceable; }
};

TEST_F(EditedCells, TheWayChangesWithWhatIsMoved) {
  const InstanceID mill{IdentifierType::Factory, 1};
  EnterAt({3, 6}, R"({"Town": {"FarmList": []}})");
  EXPECT_LT(DetourAlong(6, 3, 11), 0.5f);

  GoTo({0, 7});
  Carry(mill, {-8, 6});
  EXPECT_TRUE(HasCells("FX_RegionGrid"));
  EXPECT_FALSE(IsFootprintGreen()) << "on the bakery";
  Picture("red-footprint");
  Touch("Cancel");
  GoTo({0, 7});
  // This cell lies in the row between 3 and 11, so the same walk as before now needs a detour.
  Carry(mill, {7, 6});
  EXPECT_TRUE(IsFootprintGreen());
  Picture("green-footprint");
  Touch("00_Place");
  WaitForAnswer("FactoryMoveReq");

  EXPECT_GT(DetourAlong(6, 3, 11), 1);
  EXPECT_LT(DetourAlong(6, 0, -4), 0.5f) << "to where it stood";
}

TEST_F(EditedCells, AnAnimalInTheHandShowsItsRanch) {
  constexpr std::int32_t kHen = 32001;
  EnterAt({-1, 20});
  OpenCatalogue(PropSelectWidget::TabRanch);
  DragCard(kHen, {-5, 20});
  EXPECT_TRUE(HasCells("FX_RanchRegionGrid"));
  Picture("ranch-cells");
}

}  // namespace
