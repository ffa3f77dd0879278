/*
 * Checks that the fixed props follow the player's level and fame and the town on show. The level
 * tests start shortly before a new level, collect one reward through RiseTo and compare padlocks,
 * walkable ground and models before and after. The fame test applies a change directly. The last
 * test travels to a neighbour and back and runs the same checks at each stop, because one Ground
 * object serves both towns and must keep nothing of the previous one.
 */
#include "engine/render/text/TextMesh.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/jobs/AssetJobs.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/ground/Ground.h"
#include "game/world/props/DeliveryDragon.h"
#include "game/world/props/DeliveryPot.h"
#include "game/world/props/FameStatue.h"
#include "game/world/props/GuildProps.h"
#include "game/world/props/LockedProps.h"
#include "game/world/props/OrderBoard.h"
#include "game/world/props/TownNameSign.h"
#include "schema/wire/Fame.h"
#include "tests/game/orders/PropsInTown.h"

namespace {

// Checks the fixed props when the player reaches a new level, and when the player leaves the town and comes back.
class ChangingTown : public PropsInTown {
 protected:
  // A prop that was opened may have no padlock at all, so a missing one counts as not shown, just
  // like an inactive one.
  template <class T>
  static bool ShowsPadlock() {
    const auto& padlock = Prop<T>().levLock;
    return padlock && padlock->IsActive();
  }
  static std::string Sign() { return Prop<TownNameSign>().object->At<engine::TextMesh>("TownName")->text; }
  static DeliveryDragon& FirstDragon() { return *Land().deliveryPot->object->At<DeliveryDragon>("Unbroken/Dragons/0"); }

  // Collects the reward that waits at the order board, whose experience brings the player to this level.
  void RiseTo(int level) {
    GoTo(Land().orderBoard->object);
    Tap(Land().orderBoard);
    WaitFor("Level Up Widget");
    Pass(2);
    Touch("Level Up Widget/Okay");
    // The widget must be gone and the interface back in its basic state before the caller can tap
    // the ground or a prop again.
    WaitUntil([] { return !Find("Level Up Widget") && UIManager::Instance().IsBasicState(); });
    Pass(3);  // until the player has finished cheering
    EXPECT_EQ(Me().Level, level);
  }

  // The arrival is the running number of the town load to wait for. Entering the town at the start
  // of the test is the first, so the journeys pass 2 and 3.
  void TravelTo(std::int64_t town, int arrival) {
    SceneHelper::LeaveTown(town, false);
    WaitForAnswer("TownLoadFinishedReq", arrival);
    Pass(1);
  }
};

TEST_F(ChangingTown, ALevelMendsTheBridgeWhichIsCrossedAtOnce) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 2, "Exp": 49, "RewardLevel": 2}}})");
  PlayerCharacter& player = *AvatarManager::Instance().GetPlayerCharacter();
  // The player starts east of the river, which is at x = -42, and touches the other bank. Returns where the player
  // stops.
  auto tapOtherBank = [&] {
    // Both attempts start from the same spot, since collecting the reward takes the player away to
    // the order board in between.
    player.WarpTo(engine::Vector2{-38, -0.5f});
    Pass(3);
    Tap(GridPos(-47, -1));
    Pass(6);
    return player.object->Position().x;
  };
  EXPECT_TRUE(ShowsPadlock<BrokenBridge>());
  // With the bridge broken the player must stay on the near side, east of -40. Once it is mended,
  // the same tap must lead to within 1 of -47.
  EXPECT_GT(tapOtherBank(), -40);
  Picture("bridge-broken");

  RiseTo(3);
  EXPECT_FALSE(ShowsPadlock<BrokenBridge>());
  EXPECT_TRUE(ShowsPadlock<DeliveryPot>()) << "its level is still to come";
  Tap(GridPos(28, -1));  // makes the camera follow the player again
  Pass(2);
  EXPECT_NEAR(tapOtherBank(), -47, 1);
  Picture("bridge-crossed");
}

TEST_F(ChangingTown, ALevelMendsThePotWhichGetsItsFirstDragon) {
  // The list of boats starts empty, so the dragon seen at the end can only come from the boat that
  // is requested after the level is reached.
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 8, "Exp": 649, "RewardLevel": 8}}, "Town": {"BoatList": []}})");
  EXPECT_TRUE(ShowsPadlock<DeliveryPot>());
  RiseTo(9);
  WaitForAnswer("BoatAddReq");
  // The padlock must be gone altogether, not merely hidden, which ShowsPadlock would not tell
  // apart.
  EXPECT_FALSE(Land().deliveryPot->levLock);
  EXPECT_TRUE(FirstDragon().object->IsActive());
  EXPECT_EQ(FirstDragon().state, DeliveryDragon::DragonState::Idle);
}

TEST_F(ChangingTown, ALevelOpensTheCrossingAndTheGuildHouse) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 11, "Exp": 1219, "RewardLevel": 11}}})");
  EXPECT_TRUE(ShowsPadlock<Assoication>());
  // The same cell is asked again after the level, which shows that the walking grid changes along
  // with the look of the prop.
  EXPECT_FALSE(GridSystem::Instance().IsWalkable(true, 40, 0));
  RiseTo(12);
  EXPECT_FALSE(ShowsPadlock<Assoication>());
  // Level 12 is enough for the puzzle board to show its padlock but not to open it.
  EXPECT_TRUE(ShowsPadlock<PuzzleBoard>());
  EXPECT_TRUE(Land().guildHouse->unbroken->IsActive());
  EXPECT_TRUE(GridSystem::Instance().IsWalkable(true, 40, 0));
}

TEST_F(ChangingTown, TheStatueGrowsWithThePlayersFame) {
  Arrive();
  auto rise = std::make_shared<Kivra::FameChangeFame>();
  rise->SetOldFameRef(2);
  rise->SetNewFameRef(3);
  auto change = std::make_shared<Kivra::FameChangeBase>();
  change->SetFameChangeFame(rise);
  // No time passes before the checks, so the statue must change its model within this call.
  Jobs::ApplyFameChange({change});
  EXPECT_EQ(Land().fameStatue->activeModelName, "HonorStatueA02");
  EXPECT_TRUE(Find("FX_Place"));
}

TEST_F(ChangingTown, OneGroundShowsEachTownAsItsOwn) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 13, "Exp": 0, "RewardLevel": 13}},
      "Neighbour": {"AvatarLevel": {"Level": 2, "Exp": 0, "RewardLevel": 2}},
      "Association": {"AssociationId": 7, "Sign": "LAMP", "SignIcon": ""}})");
  const Ground* ground = &Land();
  // The expected values follow from level 13 at home and level 2 at the neighbour's. At 13 the
  // bridge, pot and guild house are open while the master house and puzzle board are still locked.
  // At 2 the bridge cannot be crossed and the pot has no dragon.
  auto expectTown = [&](bool isHome) {
    SCOPED_TRACE(isHome ? "at home" : "at the neighbour's");
    // A failure here leaves only this lambda, not the whole test.
    ASSERT_EQ(&Land(), ground);
    EXPECT_EQ(Sign(), isHome ? "Lantern Lake" : "Reed Hollow");
    EXPECT_EQ(ground->fameStatue->activeModelName, isHome ? "HonorStatueA01" : "HonorStatueA00");
    // A second child would mean that the statue of the town shown before was left standing.
    EXPECT_EQ(ground->fameStatue->object->ChildCount(), 1);
    EXPECT_EQ(ground->guildBoard->clanName->text, isHome ? "LAMP" : "");
    EXPECT_EQ(ground->guildHouse->unbroken->IsActive(), isHome);
    EXPECT_EQ(GridSystem::Instance().IsWalkable(true, -42, 0), isHome) << "the bridge";
    EXPECT_EQ(GridSystem::Instance().IsWalkable(true, 40, 0), isHome) << "the crossing";
    EXPECT_EQ(FirstDragon().object->IsActive(), isHome);
    // Of these props, only the delivery pot shows its padlock to visitors.
    EXPECT_EQ(ShowsPadlock<DeliveryPot>(), !isHome);
    EXPECT_EQ(ShowsPadlock<MasterHouse>(), isHome);
    EXPECT_EQ(ShowsPadlock<PuzzleBoard>(), isHome);
    EXPECT_FALSE(ShowsPadlock<BrokenBridge>() || ShowsPadlock<OrderBoard>());
  };
  expectTown(true);
  TravelTo(Sandbox::kNeighbour, 2);
  expectTown(false);
  GoTo(Land().fameStatue->object);
  Picture("neighbours-props");
  TravelTo(Me().HomeTownID, 3);
  // The second look at home shows that the neighbour's state has been fully replaced, and not only
  // that home was right at first.
  expectTown(true);
}

}  // namespace
