/*
 * Checks the ladder's board and the state of a ladder game. LadderData draws a board from a seed,
 * and the links between top and bottom must come out the same for that seed wherever it is drawn.
 * LadderGameData takes a server record, forces its numbers into the limits of the design tables,
 * and works out whether the player may join, collect or start again. Those flags depend on whose
 * town it is, so SetUpTown comes before the game, and they are brought up to date as scene time
 * runs.
 */
#include "game/data/DataManager.h"
#include "game/data/events/LadderData.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/TownData.h"
#include "game/net/NetworkManager.h"
#include "schema/design/MiniGame.h"
#include "schema/wire/Association.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/LadderGame.h"
#include "schema/wire/TownBag.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

#include "engine/scene/Scene.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace {

constexpr std::int64_t kMe = 7;

TEST(LadderData, LeadsToTheSamePlacesOnEveryDevice) {
  struct {
    int rails, seed;
    std::vector<int> bottoms;  // the bottom rail for each top, from left to right
  } cases[] = {
      {1, 5, {1}},
      {4, 12345, {3, 1, 4, 2}},
      // This board is so full that the search for free places is given up.
      {10, 58, {2, 4, 3, 1, 6, 8, 5, 10, 7, 9}},
  };
  for (auto& c : cases) {
    LadderData ladder(c.rails, 220, 25);
    ladder.Generate(1, 3);  // the next call must replace all of this
    ladder.Generate(c.seed, 3);
    for (int top = 1; top <= c.rails; ++top) {
      // Rails count from 1 and the vector from 0, hence top - 1. The links must be one to one in
      // both directions: with 4 rails and seed 12345, top 1 leads to bottom 3, and bottom 3 leads
      // back to top 1.
      int bottom = ladder.GetLinkedBottomRailNo(top);
      EXPECT_EQ(bottom, c.bottoms[top - 1]) << "rail " << top << " of " << c.rails;
      EXPECT_EQ(ladder.GetLinkedTopRailNo(bottom), top);
    }
  }
}

TEST(LadderData, RefusesWhatHasNoRoom) {
  // The constructor alone must refuse a negative count. The next two checks cover construction and
  // Generate together, so they hold whichever of the two throws.
  EXPECT_THROW(LadderData(-1, 220, 25), std::invalid_argument);
  EXPECT_THROW(LadderData(0, 220, 25).Generate(1, 1), std::invalid_argument);
  EXPECT_THROW(LadderData(2, 40, 25).Generate(1, 1), std::invalid_argument);
  LadderData ladder(2, 220, 25);
  ladder.Generate(1, 0);
  // With 0 as the second argument nothing crosses the rails, so the path has just its two end
  // points.
  EXPECT_EQ(ladder.GetPathPointsFromTop(2).size(), 2u);
  EXPECT_THROW(ladder.GetPathPointsFromTop(3), std::out_of_range);
}

class LadderGameDataTest : public engine::EngineTest {
 protected:
  // DataManager is shared and outlives the test, so the town and the avatar are taken out again
  // for the tests that follow.
  ~LadderGameDataTest() override {
    DataManager::Instance().Town = nullptr;
    DataManager::Instance().MyAvatar = nullptr;
  }
  // The player's home is town kMe, so passing kMe makes the player the owner, and another number
  // makes them a visitor.
  void SetUpTown(std::int64_t owner) {
    auto& data = DataManager::Instance();
    data.MyAvatar = std::make_shared<MyAvatarData>(kMe);
    data.MyAvatar->HomeTownID = kMe;
    data.Town = std::make_shared<TownData>(owner, *RecordOf<Kivra::TownBag>(), 1);
  }

  DesignTables tables_{{"Constant", R"({"LadderGameSlotCountDefault": "3"})"},
                       {"LadderGameFee", R"({"1": {"QtyMin": 1, "QtyMax": 5}, "2": {"QtyMin": 10, "QtyMax": 20}})"}};
};

TEST_F(LadderGameDataTest, KeepsTheRecordWithinTheRules) {
  // The first record fits and is kept. In the second, the seed is 5 * 2^32 + 5, which would turn
  // into 5 if it were cut to 32 bits, but it has to become 0; the maximum 2 rises to the default
  // 3, the 9 slots fall to that maximum, and the fee of 9 falls to QtyMax 5. In the third, 1 slot
  // rises to 3, and without a FeeRef the fee rises to 10, the QtyMin of fee 2.
  struct {
    const char* record;
    int seed, maxSlots, slots, fee;
  } cases[] = {
      {R"({"GameSeed": 5, "MaxSlotCount": 6, "SlotCount": 5, "FeeRef": 1, "FeeItemCount": 3})", 5, 6, 5, 3},
      {R"({"GameSeed": 21474836485, "MaxSlotCount": 2, "SlotCount": 9, "FeeRef": 1, "FeeItemCount": 9})", 0, 3, 3, 5},
      {R"({"GameSeed": -1, "MaxSlotCount": 6, "SlotCount": 1, "FeeItemCount": 3})", 0, 6, 3, 10},
  };
  for (auto& c : cases) {
    LadderGameData game(RecordOf<Kivra::LadderGame>(c.record));
    EXPECT_EQ(game.GameSeed.Value(), c.seed) << c.record;
    EXPECT_EQ(game.MaxSlotCount.Value(), c.maxSlots) << c.record;
    EXPECT_EQ(game.SlotCount, c.slots) << c.record;
    EXPECT_EQ(game.FeeItemCount, c.fee) << c.record;
  }
}

TEST_F(LadderGameDataTest, TellsAVisitorWhetherToJoinAndToCollect) {
  SetUpTown(99);
  LadderGameData game(RecordOf<Kivra::LadderGame>(R"({"GameState": 1, "SlotList": [{"SlotNo": 1}, {"SlotNo": 2}]})"));
  bool isPermitted = true;
  // The callback captures isPermitted by reference, so the later change reaches the game without
  // another Install.
  game.Install(kMe, [&] { return isPermitted; });
  engine::Scenes::Run(0.1);
  EXPECT_TRUE(game.CanJoin.Value());

  // Taking a place marks the flags for an update by itself; they change during the next Run, so a
  // Run stands before each check.
  game.Slots[0]->PlayerID = kMe;
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(game.CanJoin.Value()) << "a second place";
  game.PlayerTarget = Kivra::LadderGamePlayerTarget::Multiple;
  // Setting PlayerTarget does not trigger an update, so the flag is raised by hand. Without it
  // CanJoin would keep its old value.
  game.CanJoinIsDirty = true;
  engine::Scenes::Run(0.1);
  EXPECT_TRUE(game.CanJoin.Value());
  isPermitted = false;
  game.Slots[1]->PlayerID = 8;
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(game.CanJoin.Value());
  EXPECT_FALSE(game.CanReward.Value());

  // A closed game lets the player collect for a place of their own until that place is marked as
  // rewarded.
  game.GameState = Kivra::LadderGameState::Closed;
  engine::Scenes::Run(0.1);
  EXPECT_TRUE(game.CanReward.Value());
  game.Slots[0]->Rewarded = true;
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(game.CanReward.Value());
}

TEST_F(LadderGameDataTest, IsForThoseWhomTheOwnerInvites) {
  constexpr std::int64_t kOwner = 99;
  // Friends and guild are separate bits and can be combined, as 2 | 4 = 6; it is then enough to
  // belong to one of the two groups. 0 restricts nobody.
  constexpr int kAll = 0, kFriends = 2, kGuild = 4;
  struct {
    int invited;
    bool isFriend, isInGuild, mayJoin;
  } cases[] = {
      {kAll, false, false, true},
      {kFriends, true, false, true},
      {kFriends, false, true, false},
      {kGuild, false, true, true},
      {kGuild, true, false, false},
      {kFriends | kGuild, true, false, true},
      {kFriends | kGuild, false, true, true},
      {kFriends | kGuild, false, false, false},
  };
  SetUpTown(kOwner);
  auto& data = DataManager::Instance();
  // Swaps in fresh guild data for the test; the old data is put back at the end, because
  // DataManager is shared.
  auto guild = std::exchange(data.AssoicationData, std::make_shared<AssoicationData>());
  LadderGameData game(nullptr);
  for (auto& c : cases) {
    game.PlayerTarget = static_cast<Kivra::LadderGamePlayerTarget>(c.invited);
    data.Town->AvatarRelation = c.isFriend ? Kivra::AvatarRelation::Follower : Kivra::AvatarRelation::Friend;
    // This is the list of the player's own guild. Permission depends on whether the owner, 99, is
    // in it; the player's own entry is not enough.
    data.AssoicationData->MyAssociationMemberInfo = RecordOf<Kivra::AssociationMemberInfo>(
        fmt::format(R"({{"AssociationMembers": [{{"AvatarId": {}}}]}})", c.isInGuild ? kOwner : kMe));
    EXPECT_EQ(game.HasPermission(), c.mayJoin) << c.invited << c.isFriend << c.isInGuild;
  }
  data.AssoicationData = guild;
}

TEST_F(LadderGameDataTest, TellsTheOwnerWhenTheNextGameMayBegin) {
  SetUpTown(kMe);
  LadderGameData game(nullptr);
  game.CanOpenAt = NetworkManager::Instance().Now().AddSeconds(30);
  game.Install(kMe, {});
  engine::Scenes::Run(1);
  EXPECT_TRUE(game.CanReward.Value()) << "the commission";
  EXPECT_FALSE(game.CanRenew.Value());
  // Together with the first second, 31 seconds have passed, which is beyond the 30 of CanOpenAt.
  engine::Scenes::Run(30);
  EXPECT_TRUE(game.CanRenew.Value());
}

}  // namespace
