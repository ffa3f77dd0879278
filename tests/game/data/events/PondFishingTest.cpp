/*
 * Checks how a fishing contest looks to the player and how its players are ordered.
 * PondFishingData is built from a server record, and its state follows from the closing and
 * reopening times, from whether avatar 7 is among the players, and from whether their reward was
 * taken. Ranks come from the server; SortRecord only puts the list in their order and, when asked,
 * notes the changes.
 */
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/net/NetworkManager.h"
#include "schema/wire/PondFishing.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/Records.h"

namespace {

using State = PondFishingContestJoinState;

class PondFishingTest : public engine::EngineTest {
 protected:
  PondFishingTest() { DataManager::Instance().MyAvatarID = 7; }
  ~PondFishingTest() override { DataManager::Instance().MyAvatarID = 0; }

  // Returns a contest that closes in `closes` seconds, and can be opened again in `opens` seconds.
  static std::shared_ptr<Kivra::PondFishingContest> Contest(int closes, int opens, std::string_view json) {
    // The times are set after parsing because they have to lie relative to the present server
    // time, which fixed JSON could not express.
    auto contest = RecordOf<Kivra::PondFishingContest>(json);
    contest->SetWillCloseAt(NetworkManager::Instance().Now().AddSeconds(closes));
    contest->SetWillNextOpenAt(NetworkManager::Instance().Now().AddSeconds(opens));
    return contest;
  }
};

TEST_F(PondFishingTest, KnowsWhatThePlayerHasToDoWithTheContest) {
  // In the third row the contest is over but the reward is not taken, which gives Finished. Once
  // it is taken, the fourth row counts as NotJoined, and since the reopening time has passed too,
  // a new contest can start.
  struct {
    int closes, opens;
    const char* record;
    State state;
    bool canStart, hasCatch;
  } cases[] = {
      {60, 90, R"({"PlayerList": [{"PlayerId": 7, "FishSizeList": [3, 4]}]})", State::Joined, false, true},
      {60, 90, R"({"PlayerList": [{"PlayerId": 8, "FishSizeList": [3]}]})", State::NotJoined, false, false},
      {-9, 90, R"({"PlayerList": [{"PlayerId": 7}]})", State::Finished, false, false},
      {-9, -5, R"({"PlayerList": [{"PlayerId": 7, "Rewarded": true}]})", State::NotJoined, true, false},
      {-9, -5, "{}", State::NotJoined, true, false},
  };
  for (auto& c : cases) {
    PondFishingData pond(Contest(c.closes, c.opens, c.record));
    EXPECT_EQ(pond.JoinState.Value(), c.state) << c.record;
    EXPECT_EQ(pond.CanStart(), c.canStart) << c.record;
    EXPECT_EQ(pond.IsStarted(), c.closes > 0) << c.record;
    EXPECT_EQ(pond.HasMyRecord(), c.hasCatch) << c.record;
  }
  EXPECT_TRUE(PondFishingData(nullptr).CanStart());
}

TEST_F(PondFishingTest, OrdersThePlayersByTheServersRanks) {
  // Rank 0 means unranked and goes last, so the order is 3, 1, 2. Fish sizes are put in descending
  // order. Building the data notes no rank changes.
  PondFishingData pond(Contest(60, 90, R"({"PlayerList": [{"PlayerId": 1, "Rank": 2},
      {"PlayerId": 2, "Rank": 0}, {"PlayerId": 3, "Rank": 1, "FishSizeList": [300, 900, 500]}]})"));
  auto& contest = *pond.Contest.Value();
  std::vector<std::int64_t> order;
  for (auto& player : contest.PlayerList) order.push_back(player->PlayerID.Value());
  EXPECT_EQ(order, (std::vector<std::int64_t>{3, 1, 2}));
  EXPECT_EQ(contest.PlayerList[0]->FishSizeList, (std::vector<std::int32_t>{900, 500, 300}));
  EXPECT_TRUE(contest.topRankChanges.empty());

  // The indexes follow the sorted list, so PlayerList[2] is player 2, who rises from unranked to
  // first. Their change is still found at index 2, the place they held before this sort.
  contest.PlayerList[2]->Rank = 1;
  contest.PlayerList[0]->Rank = 2;
  contest.PlayerList[1]->Rank = 3;
  pond.SortRecord(true);
  ASSERT_EQ(contest.topRankChanges.size(), 3u);
  EXPECT_EQ(contest.topRankChanges[2]->avatarID, 2);
  EXPECT_EQ(contest.topRankChanges[2]->prevRank, 0);
  EXPECT_EQ(contest.topRankChanges[2]->finalRank, 1);
}

}  // namespace
