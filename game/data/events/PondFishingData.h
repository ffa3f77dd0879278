#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Stream.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// How far the player has come in the contest: when it is over a reward waits, and is then shown.
enum class PondFishingContestJoinState : std::int32_t { NotJoined, Joined, Finished, HasReward };

// A player of the contest.
class PondFishingPlayerData {
 public:
  explicit PondFishingPlayerData(const Kivra::PondFishingPlayer& player);

  // Of the fishes as they are now; TotalWeight is from when the contest was loaded.
  std::int32_t CalcTotalWeight() const;

  engine::ReactiveValue<std::int64_t> PlayerID;
  engine::ReactiveValue<std::int32_t> Rank, PrevRank;  // from 1; 0 without one
  engine::ReactiveValue<std::int32_t> RewardFame;      // for the rank
  engine::ReactiveValue<std::string> Nickname;
  std::vector<std::int32_t> FishSizeList;  // the best three
  engine::ReactiveValue<std::int32_t> TotalWeight;
  engine::ReactiveValue<bool> Rewarded;
};

// One contest at the pond. The servers rank the players.
class PondFishingContestData {
 public:
  // What happened to somebody who is or was among the first three; -1 for a place beyond them.
  struct PondFishingRankChange {
    std::int64_t avatarID = 0;
    std::int32_t prevRank = 0, finalRank = 0;
  };

  explicit PondFishingContestData(const Kivra::PondFishingContest& contest);

  void SetData(const Kivra::PondFishingContest& contest);
  void SortRecord(bool trackTopRankChanges);

  engine::DateTime WillCloseAt;
  engine::DateTime WillNextOpenAt;
  std::vector<std::shared_ptr<PondFishingPlayerData>> PlayerList;
  std::shared_ptr<PondFishingPlayerData> MyRecord;
  engine::Stamp UpdatedAt;
  std::vector<std::shared_ptr<PondFishingRankChange>> topRankChanges;  // the rank board empties it
};

// The fishing contests of a town: the one that runs or ran last, and what the player has to do with it.
class PondFishingData final : public LockableBase {
 public:
  // What the player has got.
  struct RecordNews {
    bool hasNewRank = false, hasNewRecord = false;
  };

  // The town may have had no contest yet.
  explicit PondFishingData(const std::shared_ptr<Kivra::PondFishingContest>& contest);

  void SetContest(const std::shared_ptr<Kivra::PondFishingContest>& contest);
  void SortRecord(bool trackTopRankChanges);

  bool CanStart() const;
  bool IsStarted() const;
  // Whether the player has caught anything.
  bool HasMyRecord() const;
  bool IsJoined(std::int64_t avatarID) const;

  // In whatever town the player is.
  static inline engine::Stamp OpenedAt;
  static inline engine::Stream<RecordNews> MyRecord;

  engine::ReactiveValue<PondFishingContestJoinState> JoinState;
  std::shared_ptr<Kivra::AvatarPondFishingContestReward> Reward;
  engine::Stamp RewardToldAt;
  engine::ReactiveValue<std::shared_ptr<PondFishingContestData>> Contest;
};

// The contests in other towns, as the paper tells of them. It is soon out of date; a new one is so already.
class PondFishingPaperData {
 public:
  engine::DateTime ExpireAt;
  std::vector<std::shared_ptr<Kivra::PondFishingPaperItem>> Items;
};
