#include "game/world/grid/GridSystem.h"
#include "sandbox/Archives.h"
#include "sandbox/World.h"
#include "sandbox/rules/Cells.h"
#include "tests/support/game/PlayedTown.h"

namespace {

using RoomToBuild = PlayedTown;

TEST_F(RoomToBuild, IsWhereTheClientSeesIt) {
  // What lies about for a while is in nobody's way on the server.
  const std::string patch = R"({"Town": {"LetterList": [], "PackageList": [], "FriendGiftList": [], "AnimalList": []}})";
  Enter(patch);
  WaitForAnswer("TownLoadFinishedReq");
  sandbox::World world({"sandbox/world", "assets/data", "", patch});
  sandbox::Cells cells(world.Design, world.State["Town"]);
  cells.MindTheLand(sandbox::Archives(Sandbox::ArchivesFolder()), 1);

  int free = 0;
  for (int x = -45; x <= 45; x++) {
    for (int y = -34; y <= 36; y++) {
      // The server lets a lantern stand on a path.
      if (GridSystem::Instance().GetGrid(true, x, y)->TestOccupant(GridOccupants::FloorTile)) continue;
      bool fits = cells.Take(sandbox::SortNamed("FieldDeco"), {{"ArtifactRef", 41001}, {"TownRef", 1}, {"Pos", {{"X", x}, {"Y", y}}}});
      EXPECT_EQ(fits, GridSystem::Instance().IsPlaceable(true, GridRect{x, x, y, y})) << x << ", " << y;
      free += fits;
    }
  }
  EXPECT_GT(free, 1000);
}

}  // namespace
