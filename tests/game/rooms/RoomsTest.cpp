/*
 * Plays the ways into and out of rooms: entering, sitting down, signing in again while at home,
 * and leaving past furniture or partitions. DataManager's IsOutdoor tells on which side of the
 * door the player is. GoOut returns only when the player is outdoors, so a test that ends with it
 * thereby checks that there is a way out. Several tests patch the house before they enter it, to
 * place obstacles exactly.
 */
#include "engine/render/camera/Camera.h"
#include "game/characters/CharacterState.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/jobs/town/SceneChange.h"
#include "game/net/requests/HouseRequests.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/rooms/InteriorManager.h"
#include "schema/wire/Interior.h"
#include "tests/game/rooms/PlayedRooms.h"

using Rooms = PlayedRooms;

TEST_F(Rooms, ThePlayerGoesHomeSitsDownAndLeaves) {
  Arrive();
  GoInto(IdentifierType::House);
  Picture("house");
  EXPECT_EQ(FurnitureManager::Instance().Ctrls.Count(), 4);

  Tap(InstanceID{IdentifierType::Furniture, 3});
  WaitUntil([] { return Player().GetCurrentCharacterState() == E_CHARACTER_STATE::SIT_IDLE; });
  Picture("seated");
  Tap(GridPos(1, 2));
  Pass(4);
  Player().WarpTo({0, 0});
  // Coming close to the exit must not be enough to leave.
  Player().MoveTo({0, 0, 2.38f});  // just before the doormat
  Pass(4);
  EXPECT_FALSE(DataManager::Instance().IsOutdoor());

  GoOut();
  // Leaving has to clear both managers, or the next room would start with the pieces of this one.
  EXPECT_EQ(FurnitureManager::Instance().Ctrls.Count(), 0);
  EXPECT_EQ(InteriorManager::Instance().Ctrls.Count(), 0);
  Picture("outside");
}

TEST_F(Rooms, AVisitorOnTheBenchStaysThereWhileThePlayerLooksIn) {
  Arrive(R"({"Operators": {"Visitors": 1}})");
  Pass(13);
  GoInto(IdentifierType::House);
  GoOut();
  // Going in and out must not make the visitor get up for good, so they have to be found sitting
  // again.
  WaitUntil(
      [] {
        const auto& visitors = AvatarManager::Instance().OnlineFriends;
        return !visitors.empty() &&
               visitors.front()->Character->GetCurrentCharacterState() == E_CHARACTER_STATE::SIT_IDLE;
      },
      3);
  engine::Vector2 beside = AvatarManager::Instance().OnlineFriends.front()->Character->currentPosition;
  // The player is put 0.7 to the side of the visitor, and has to be within 0.1 of that spot after
  // the spawn notice.
  beside.x -= 0.7f;
  Player().WarpTo(beside);
  Pass(1);
  SceneChange::NotifySpawn();
  Pass(3);
  EXPECT_NEAR(Distance(Player().currentPosition, beside), 0, 0.1) << "nobody makes room for who sits there already";
}

TEST_F(Rooms, WhoLeftTheGameAtHomeIsBackThereAtRest) {
  Arrive();
  GoInto(IdentifierType::House);
  SignInAgain();
  // Arrive has already had one such answer, so the one that belongs to the new sign-in is the
  // second.
  WaitForAnswer("TownLoadFinishedReq", 2);
  WaitUntil([] { return State() == UIState::Normal; });
  Pass(1);
  Picture("back-at-home");
  EXPECT_FALSE(DataManager::Instance().IsOutdoor());
  auto posture = Player().GetCurrentCharacterState();
  // Both count as rest, so the test does not depend on which piece of furniture the player is put
  // on.
  EXPECT_TRUE(posture == E_CHARACTER_STATE::SIT_IDLE || posture == E_CHARACTER_STATE::LIE_IDLE);

  GoOut();  // one touch makes the player get up and leave
}

TEST_F(Rooms, WhoComesBackAfterAWeekIsAtHome) {
  // Enter and not Arrive, because Arrive waits for the Normal state while the welcome is still
  // open.
  Enter(R"({"Operators": {"Account": {"LoginAt": "now-7.00:00:00"}}})");
  Pass(2);
  UIManager::Instance().ChangeToBasicState();  // closes the welcome, which opens at the first start of the day
  Pass(1);
  EXPECT_FALSE(DataManager::Instance().IsOutdoor());
  GoOut();
}

// One piece of furniture stands at the door, and three stand around it.
TEST_F(Rooms, FurnitureAtTheDoorLeadsNobodyOutAndLocksNobodyIn) {
  Arrive(R"({"Town": {"House": {"0": {"DecoItemList": [
      {"ItemNo": 1, "ItemRef": 40003, "Pos": {"X": 0, "Y": 2, "Z": 0}, "Direction": "South", "TownRef": 1},
      {"ItemNo": 2, "ItemRef": 40009, "Pos": {"X": 0, "Y": 1, "Z": 0}, "Direction": "South", "TownRef": 1},
      {"ItemNo": 3, "ItemRef": 40003, "Pos": {"X": -1, "Y": 2, "Z": 0}, "Direction": "South", "TownRef": 1},
      {"ItemNo": 4, "ItemRef": 40003, "Pos": {"X": 1, "Y": 2, "Z": 0}, "Direction": "South", "TownRef": 1}]}}}})");
  GoInto(IdentifierType::House);
  // A walk to the far side of the room, from a doorway closed in by furniture, must not end
  // outdoors.
  Tap(GridPos(2, -2));
  Pass(5);
  EXPECT_FALSE(DataManager::Instance().IsOutdoor());
  GoOut();

  GoInto(IdentifierType::House);
  // Now the player starts on the other side of the pieces, which stand between them and the door.
  Player().WarpTo({2, -1});
  Pass(1);
  GoOut();
}

// A wall of partitions crosses the room. At first there is a gap at its end.
TEST_F(Rooms, PartitionsAreWalkedAroundAndLockNobodyIn) {
  Arrive(R"({"Player": {"Furniture": {"FurnitureItemList": [{"FurnitureRef": 40106, "ItemCount": 1}]}},
    "Town": {"House": {"0": {"DecoItemList": [], "PartitionList": [
      {"SlotNo": 45, "FurnitureRef": 40106, "TownRef": 1}, {"SlotNo": 46, "FurnitureRef": 40106, "TownRef": 1},
      {"SlotNo": 48, "FurnitureRef": 40106, "TownRef": 1}, {"SlotNo": 50, "FurnitureRef": 40106, "TownRef": 1},
      {"SlotNo": 52, "FurnitureRef": 40106, "TownRef": 1}]}}}})");
  GoInto(IdentifierType::House);
  // MoveTo takes a position in the scene, with the depth in z. In currentPosition, which is flat,
  // the same depth is y.
  Player().MoveTo({-1, 0, 0});
  Pass(8);
  // The player has got past the row through the gap, and not merely walked up to it.
  EXPECT_LT(Player().currentPosition.y, 0.5f);

  auto last = std::make_shared<Kivra::Partition>();
  // Slot 54 is the one left out at the end of the row. With it filled, the player stands behind a
  // closed wall and must still be able to leave.
  last->SetSlotNo(54);
  last->SetFurnitureRef(40106);
  NetworkHelper::SendPartitionReplace({last}, {});
  WaitForAnswer("PartitionReplaceReq");
  Picture("walled in");
  GoOut();
}

TEST_F(Rooms, EveryBuildingWithARoomIsEnteredAndLeft) {
  Arrive();
  const std::pair<IdentifierType, int> buildings[] = {{IdentifierType::Shop, 0},
                                                      {IdentifierType::Shop, 1},
                                                      {IdentifierType::BeautyShop, 0},
                                                      {IdentifierType::Aquarium, 0}};
  for (auto [type, index] : buildings) {
    GoInto(type, index);
    Picture(ToString(type) + std::to_string(index));
    const Warp* exit = SceneHelper::FindExitWarp();
    // Screen y counts from the bottom, so the exit has to lie in the lowest quarter, below 180 of
    // 720. The room then has the space above it.
    EXPECT_LT(PointOf(exit).y, 720 / 4) << "the room lies in the upper half, behind the HUD: " << ToString(type);
    // Only the exit's doormat takes touches. The floor behind it is free.
    auto behind = GameManager::Scene->MainCamera()->ScreenRay(PointOf(exit) + engine::Vector2(20, 170));
    // The ray goes through a point 20 to the right of the exit and 170 above it on the screen. If
    // it still hit the exit, a touch meant for the floor would send the player out.
    EXPECT_NE(InputManager::Instance().GetRaycastHitObject(behind), exit->object) << ToString(type);
    GoOut();
  }
}
