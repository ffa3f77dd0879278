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

// The player's part in the town's fishing contest. Finished: the contest is over and the player's reward has not
// arrived yet. HasReward: the reward has arrived and can be shown.
enum class PondFishingContestJoinState : std::int32_t { NotJoined, Joined, Finished, HasReward };

// A player of a fishing contest.
class PondFishingPlayerData {
 public:
  explicit PondFishingPlayerData(const Kivra::PondFishingPlayer& player);

  // Returns the present total weight of the player's best fish. TotalWeight does not change with new catches.
  std::int32_t CalcTotalWeight() const;

  engine::ReactiveValue<std::int64_t> PlayerID;
  engine::ReactiveValue<std::int32_t> Rank, PrevRank;  // counted from 1; 0 without a rank
  engine::ReactiveValue<std::int32_t> RewardFame;      // fame points for the rank
  engine::ReactiveValue<std::string> Nickname;
  std::vector<std::int32_t> FishSizeList;  // the player's best fish, three at most
  engine::ReactiveValue<std::int32_t> TotalWeight;
  engine::ReactiveValue<bool> Rewarded;
};

// A contest at the pond. The servers rank the players.
class PondFishingContestData {
 public:
  // A change in the rank of a player who is or was among the first three. -1 is a rank below the third.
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
  std::vector<std::shared_ptr<PondFishingRankChange>> topRankChanges;  // the rank board empties this list
};

// The fishing contests of a town: the current or last contest, and the player's part in it.
class PondFishingData final : public LockableBase {
 public:
  // Tells whether the player has a new rank, and whether a new catch is one of their best three.
  struct RecordNews {
    bool hasNewRank = false, hasNewRecord = false;
  };

  // `contest` is nullptr if the town has had no contest yet.
  explicit PondFishingData(const std::shared_ptr<Kivra::PondFishingContest>& contest);

  void SetContest(const std::shared_ptr<Kivra::PondFishingContest>& contest);
  void SortRecord(bool trackTopRankChanges);

  bool CanStart() const;
  bool IsStarted() const;
  // Whether the player has caught a fish in this contest.
  bool HasMyRecord() const;
  bool IsJoined(std::int64_t avatarID) const;

  // Static, because the listeners stay when the player changes towns.
  static inline engine::Stamp OpenedAt;
  static inline engine::Stream<RecordNews> MyRecord;

  engine::ReactiveValue<PondFishingContestJoinState> JoinState;
  std::shared_ptr<Kivra::AvatarPondFishingContestReward> Reward;
  engine::Stamp RewardToldAt;
  engine::ReactiveValue<std::shared_ptr<PondFishingContestData>> Contest;
};

// The contests in other towns, as listed in the paper. A paper expires after a short time, and a new object counts as
// expired.
class PondFishingPaperData {
 public:
  engine::DateTime ExpireAt;
  std::vector<std::shared_ptr<Kivra::PondFishingPaperItem>> Items;
};
