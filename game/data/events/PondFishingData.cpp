/*
 * Turns a contest message into player records, finds the player's own record, orders the list by
 * rank and derives the join state. SetContest builds a new contest object, sorts it and then reads
 * MyRecord, in that order, because sorting is also what fills MyRecord. Questions about time
 * compare the contest's two times with the server's clock at the moment of the call.
 */
#include "game/data/events/PondFishingData.h"

#include "game/data/DataManager.h"
#include "game/data/events/TopRanks.h"
#include "game/foundation/SaturatedSum.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/wire/PondFishing.h"

#include <algorithm>
#include <numeric>

// TotalWeight is computed from FishSizeList, so FishSizeList has to stay declared before it.
// PrevRank starts equal to Rank, so a new record shows no change.
PondFishingPlayerData::PondFishingPlayerData(const Kivra::PondFishingPlayer& player)
    : PlayerID(player.PlayerId()),
      Rank(player.Rank()),
      PrevRank(player.Rank()),
      RewardFame(player.RewardFame()),
      Nickname(player.Nickname()),
      FishSizeList(player.FishSizeList()),
      TotalWeight(CalcTotalWeight()),
      Rewarded(player.Rewarded()) {}

std::int32_t PondFishingPlayerData::CalcTotalWeight() const {
  return std::accumulate(FishSizeList.begin(), FishSizeList.end(), 0, SaturatedSum<std::int32_t>);
}

PondFishingContestData::PondFishingContestData(const Kivra::PondFishingContest& contest) { SetData(contest); }

void PondFishingContestData::SetData(const Kivra::PondFishingContest& contest) {
  WillCloseAt = contest.WillCloseAt();
  WillNextOpenAt = contest.WillNextOpenAt();
  // Replaces the records with new objects in message order. MyRecord still points to the old one
  // until SortRecord runs.
  PlayerList.clear();
  for (auto& player : contest.PlayerList()) PlayerList.push_back(std::make_shared<PondFishingPlayerData>(*player));
}

void PondFishingContestData::SortRecord(bool trackTopRankChanges) {
  MyRecord = FirstWhere(
      PlayerList, [](const auto& player) { return player.PlayerID.Value() == DataManager::Instance().MyAvatarID; });

  // Has to run while the list is in its old order, to catch players who drop out. One who falls
  // from rank 2 to 5 is noted here as 2 to -1, and the call after sorting leaves that as it is.
  if (trackTopRankChanges) NoteTopRanks(PlayerList, topRankChanges, false);
  for (auto& player : PlayerList) std::ranges::sort(player->FishSizeList, std::greater());
  std::ranges::stable_sort(PlayerList, {}, [](const auto& player) {
    // Puts players without a rank behind ranks below 100: ranks 0, 2, 1 get the keys 100, 2, 1 and
    // end up as 1, 2, 0.
    constexpr int kUnranked = 100;
    return player->Rank.Value() == 0 ? kUnranked : player->Rank.Value();
  });
  if (trackTopRankChanges) NoteTopRanks(PlayerList, topRankChanges, true);
  UpdatedAt.Touch();
}

PondFishingData::PondFishingData(const std::shared_ptr<Kivra::PondFishingContest>& contest) { SetContest(contest); }

void PondFishingData::SetContest(const std::shared_ptr<Kivra::PondFishingContest>& contest) {
  Contest = contest ? std::make_shared<PondFishingContestData>(*contest) : nullptr;
  SortRecord(false);

  auto mine = Contest.Value() ? Contest.Value()->MyRecord : nullptr;
  if (!mine) {
    JoinState = PondFishingContestJoinState::NotJoined;
  } else if (IsStarted()) {
    JoinState = PondFishingContestJoinState::Joined;
  } else {
    // Once the contest has closed, a record already rewarded counts as not joined. HasReward is
    // not set here.
    JoinState = mine->Rewarded.Value() ? PondFishingContestJoinState::NotJoined : PondFishingContestJoinState::Finished;
  }
}

void PondFishingData::SortRecord(bool trackTopRankChanges) {
  if (auto contest = Contest.Value()) contest->SortRecord(trackTopRankChanges);
}

bool PondFishingData::CanStart() const {
  auto& contest = Contest.Value();
  engine::DateTime now = ServerNow();
  // Between closing and the next opening, neither this nor IsStarted holds: with 10:00 and 12:00,
  // both are false at 11:00.
  return !contest || (contest->WillCloseAt < now && contest->WillNextOpenAt < now);
}

bool PondFishingData::IsStarted() const { return Contest.Value() && Contest.Value()->WillCloseAt > ServerNow(); }

bool PondFishingData::HasMyRecord() const {
  auto& contest = Contest.Value();
  return contest && contest->MyRecord && contest->MyRecord->CalcTotalWeight() > 0;
}

bool PondFishingData::IsJoined(std::int64_t avatarID) const {
  auto& contest = Contest.Value();
  return contest &&
         std::ranges::any_of(contest->PlayerList, [=](auto& player) { return player->PlayerID.Value() == avatarID; });
}
