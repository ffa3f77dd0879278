/*
 * Holds client and servers to the same view of the town. One test compares, cell by cell, where
 * the two let a lantern stand; the other buys and places a statue, then restarts both sides and
 * checks that the statue and its price were kept.
 */
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/net/requests/WorshipStatueRequests.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/WorShipStatueController.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/GOHelper.h"
#include "sandbox/Archives.h"
#include "sandbox/World.h"
#include "sandbox/rules/Cells.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/game/PlayedTown.h"

namespace {

using RoomToBuild = PlayedTown;

TEST_F(RoomToBuild, IsWhereTheClientSeesIt) {
  // The patch removes post and animals, which stay for a while only. The server lets the player build where they are.
  const std::string patch =
      R"({"Town": {"LetterList": [], "PackageList": [], "FriendGiftList": [], "AnimalList": []}})";
  Enter(patch);
  WaitForAnswer("TownLoadFinishedReq");
  // Built from the same patch as the servers' world, so that both sides judge the same town.
  sandbox::World world({"sandbox/world", "assets/data", "", patch});
  sandbox::Cells cells(world.Design, world.State["Town"]);
  cells.MindTheLand(sandbox::Archives(Sandbox::ArchivesFolder()), 1);

  int free = 0;
  for (int x = -45; x <= 45; x++) {
    for (int y = -34; y <= 36; y++) {
      // The server lets a lantern stand on a path.
      if (GridSystem::Instance().GetGrid(true, x, y)->TestOccupant(GridOccupants::FloorTile)) continue;
      bool fits = cells.Take(sandbox::SortNamed("FieldDeco"),
                             {{"ArtifactRef", 41001}, {"TownRef", 1}, {"Pos", {{"X", x}, {"Y", y}}}});
      EXPECT_EQ(fits, GridSystem::Instance().IsPlaceable(true, GridRect{x, x, y, y})) << x << ", " << y;
      free += fits;
    }
  }
  // The loops visit up to 91 * 71 = 6461 cells. Without this bound the comparison would also pass
  // if both sides refused every cell.
  EXPECT_GT(free, 1000);
}

using KeptTown = PlayedTown;

TEST_F(KeptTown, IsThereAgainWhenClientAndServersHaveBothBegunAnew) {
  TemporaryFolder folder;
  auto startAnew = [&] {
    // A direct assignment would start the new servers while the old ones still run. The old ones
    // must stop first, so that two never share the saved file.
    servers = nullptr;
    servers = Sandbox::Start({.Kept = folder.Path() + "/Town.json"});
    SignInAgain();
    WaitForAnswer("TownLoadFinishedReq");
  };
  Enter();
  // The coins are read after this start, so they come from the world that is saved for the next
  // one.
  startAnew();
  int coins = Me().Money->Coin();
  NetworkHelper::SendActivityBuildingBuyReq(1, nullptr, nullptr, nullptr);
  WaitForAnswer("ActivityBuildingBuyReq");
  auto place = std::make_shared<Kivra::GrPos>();
  place->SetX(22);
  place->SetY(4);
  NetworkHelper::SendAvatarActivityBuildingAddReq(1, place, Kivra::Blueprint::Direction::South, nullptr);
  WaitForAnswer("AvatarActivityBuildingAddReq");

  startAnew();
  EXPECT_EQ(Me().Money->Coin(), coins - 800);
  auto statue = BuildingManager::Instance().FindWorShip();
  ASSERT_TRUE(statue);
  // The effect hangs below the statue's model, so FindChild() needs the model loaded.
  statue->EnsureModelLoaded();
  EXPECT_FALSE(GridSystem::Instance().IsWalkable(true, 22, 4));
  EXPECT_TRUE(GOHelper::FindChild(statue->GetSceneObject(), "FX_collabo_Dravenmoor_prayer"));
}

}  // namespace
