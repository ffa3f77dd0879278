/*
 * Checks the gem field, the phases and the ranking of the lemur game. NewGame takes over a server
 * record, GenerateGems lays the scheduled gems into cells, and the player's own counters follow
 * the gems they smashed. The layout must not depend on the device, since only the gems' numbers,
 * kinds and time offsets are in the record and not their cells. Phases are derived from five
 * times, and ranks from the scores whenever SortRecord is called.
 */
#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/net/NetworkManager.h"
#include "schema/design/MiniGame.h"
#include "schema/wire/LemurGame.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

#include <map>

namespace {

using engine::DateTime;

class LemurGameTest : public engine::EngineTest {
 protected:
  // Makes avatar 7 the player in these tests. The destructor sets the number back to 0, because
  // DataManager is shared.
  LemurGameTest() { DataManager::Instance().MyAvatarID = 7; }
  ~LemurGameTest() override { DataManager::Instance().MyAvatarID = 0; }

  // The field is 5 by 3 cells around (10, 20), so x runs from 8 to 12 and y from 19 to 21. The
  // lemur sits on the middle cell, which leaves 15 - 1 = 14 cells for gems.
  DesignTables tables_{{"Constant", R"({"LemurPlayerMin": "2", "LemurPlayerMax": "3", "LemurCloverPosX": "10",
                                        "LemurCloverPosY": "20", "LemurGemFieldPosX": "10", "LemurGemFieldPosY": "20",
                                        "LemurGemFieldSizeX": "5", "LemurGemFieldSizeY": "3"})"},
                       {"LemurGem", R"({"1": {"DurationSec": 5}, "2": {"DurationSec": 100}})"}};
  LemurGameData game_;
};

std::shared_ptr<LemurGamePlayerData> Player(int id, int score) {
  auto record = std::make_shared<Kivra::LemurGamePlayer>();
  record->SetPlayerId(id);
  record->SetPlayerScore(score);
  return std::make_shared<LemurGamePlayerData>(*record);
}

TEST_F(LemurGameTest, LaysTheSameGemsIntoTheSameCellsForEverybody) {
  // The gems are listed out of order on purpose. Gem 9 names a kind that the table does not have
  // and is left out, so three remain. Gem 2 is in the player's GemNoList and therefore starts out
  // broken.
  game_.NewGame(RecordOf<Kivra::LemurGame>(R"({"PlayerList": [{"PlayerId": 7, "GemNoList": [2]}],
      "GemList": [{"GemNo": 3, "GemRef": 2, "CreateOffset": 8}, {"GemNo": 1, "GemRef": 1, "CreateOffset": 0},
                  {"GemNo": 2, "GemRef": 2, "CreateOffset": 0}, {"GemNo": 9, "GemRef": 555, "CreateOffset": 0}]})"));
  // Must be set before GenerateGems, which reckons the gems' times from it. Gem 3 appears 8
  // seconds later, at 12:10:08, and vanishes 100 seconds after that, at 12:11:48.
  game_.PlayStartAt = DateTime(2026, 1, 1, 12, 10);
  game_.GenerateGems();
  ASSERT_EQ(game_.Gems.size(), 3u);
  // These cells are fixed on purpose: a change in how cells are drawn would make players with
  // different builds see different fields.
  std::map<int, GridPos> expected{{1, {9, 21}}, {2, {12, 19}}, {3, {12, 21}}};
  for (auto& [id, gem] : game_.Gems) {
    EXPECT_EQ(gem->GridPos, expected[static_cast<int>(id.No())]) << id.No();
    EXPECT_EQ(gem->IsBroken, id.No() == 2);
  }
  auto& last = *game_.Gems.At({IdentifierType::LemurGem, 3, 0});
  EXPECT_EQ(last.SpawnAt, DateTime(2026, 1, 1, 12, 10, 8));
  EXPECT_EQ(last.DespawnAt, DateTime(2026, 1, 1, 12, 11, 48));

  game_.UpdateMyGemQtys();
  EXPECT_EQ(game_.MyGem2Qty.Value(), 1);
  // Smashing a gem updates the counter of its kind at once, without another UpdateMyGemQtys.
  game_.Players[0]->SmashedGems.Add(1);
  EXPECT_EQ(game_.MyGem1Qty.Value(), 1);
}

TEST_F(LemurGameTest, GivesEachGemACellOfItsOwn) {
  std::vector<std::shared_ptr<Kivra::LemurGem>> gems;
  for (int i = 0; i < 16; ++i) {  // two more gems than there are free cells
    gems.push_back(std::make_shared<Kivra::LemurGem>());
    gems.back()->SetGemNo(static_cast<std::int16_t>(i));
    gems.back()->SetGemRef(2);
  }
  game_.ScheduledGems = gems;
  game_.GenerateGems();
  EXPECT_EQ(game_.Gems.size(), 14u);
  std::map<std::pair<int, int>, int> used;
  // The count goes up with each use of a cell, so a second gem in the same cell gives 2 and fails.
  for (auto& [id, gem] : game_.Gems) EXPECT_EQ(++used[std::pair(gem->GridPos.gridX, gem->GridPos.gridY)], 1);
  EXPECT_FALSE(used.contains({10, 20})) << "the lemur's";
}

TEST_F(LemurGameTest, FollowsTheTimes) {
  DateTime now = NetworkManager::Instance().Now();
  struct {
    int joinEnd, start, end, rewardStart, rewardEnd;  // in seconds from now; 0 if not set
    LemurGameState state;
  } cases[] = {
      {0, 0, 0, 0, 0, LemurGameState::Idle},           {-5, 0, 0, 0, 0, LemurGameState::Idle},
      {5, 0, 0, 0, 0, LemurGameState::Joinable},       {-5, 5, 10, 20, 30, LemurGameState::Ready},
      {-9, -5, 5, 20, 30, LemurGameState::Playing},    {-9, -8, -5, 5, 30, LemurGameState::Finished},
      {-9, -8, -7, -6, 5, LemurGameState::Rewardable}, {-9, -8, -7, -6, -5, LemurGameState::Idle},
  };
  for (auto& c : cases) {
    // Zero stands for a time that was not set, which is a default DateTime and not the present
    // moment.
    auto at = [&](int seconds) { return seconds == 0 ? DateTime() : now.AddSeconds(seconds); };
    game_.JoinEndAt = at(c.joinEnd);
    game_.PlayStartAt = at(c.start);
    game_.PlayEndAt = at(c.end);
    game_.RewardStartAt = at(c.rewardStart);
    game_.RewardEndAt = at(c.rewardEnd);
    // The phases follow one another: Joinable until joinEnd, Ready until start, Playing until end,
    // Finished until rewardStart, Rewardable until rewardEnd, then Idle. A joinEnd that has passed
    // with no start set is Idle as well. The message gives the row's index.
    EXPECT_EQ(game_.GetStateFromTime(), c.state) << &c - cases;
  }
}

TEST_F(LemurGameTest, RanksThePlayersAndNotesWhoLeavesTheFirstThree) {
  EXPECT_FALSE(game_.CanStart.Value());
  // Adds the avatars 5 to 8. That is above LemurPlayerMax, 3, yet NewPlayer takes them; the limit
  // shows only in CanJoin.
  for (int id = 5; id < 9; ++id) game_.NewPlayer(Player(id, 0));
  EXPECT_TRUE(game_.CanStart.Value());
  EXPECT_FALSE(game_.CanJoin.Value());
  EXPECT_TRUE(game_.IsJoined.Value());

  game_.Players[3]->TotalScore = 30;  // the avatar 8
  game_.Players[2]->TotalScore = 20;  // the avatar 7, who is the player
  // Sorting moves the players: 8 comes first and 7 second, so Players[2] below is no longer avatar
  // 7 but one without a score.
  game_.SortRecord(true);
  EXPECT_EQ(game_.MyRank.Value(), 2);
  EXPECT_EQ(game_.MyScore.Value(), 20);
  EXPECT_EQ(game_.Players[2]->Rank.Value(), 0) << "no score, no rank";

  std::map<std::int64_t, std::pair<int, int>> changes;
  for (auto& change : game_.TopRankChanges) changes[change->AvatarID] = {change->PrevRank, change->FinalRank};
  using Changes = std::map<std::int64_t, std::pair<int, int>>;
  // Each pair is the rank before and after. 0 is a place among the first three without a score,
  // and -1 is a place outside them. Avatar 8 was fourth and comes first, {-1, 1}, and so pushes 6
  // out, {0, -1}.
  EXPECT_EQ(changes, (Changes{{5, {0, 0}}, {6, {0, -1}}, {7, {0, 2}}, {8, {-1, 1}}}));

  game_.NewGame(std::make_shared<Kivra::LemurGame>());
  EXPECT_FALSE(game_.IsJoined.Value());
  EXPECT_EQ(game_.MyRank.Value(), 0);
  EXPECT_TRUE(game_.TopRankChanges.empty());
}

}  // namespace
