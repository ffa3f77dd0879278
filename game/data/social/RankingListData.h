#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Stream.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// The latest rankings and halls of fame from the servers. Expired ones can still be read.
class RankingListData {
 public:
  // Called when the player leaves the game, because the next player has other ranks.
  void Forget();
  void SetRankingData(Kivra::Blueprint::RankingCategory category, Kivra::Blueprint::RankingPeriod period,
                      std::shared_ptr<Kivra::Ranking> data);
  // Whether a ranking is stored that has not expired. Always false for periods other than the day.
  bool IsCachedRankingData(Kivra::Blueprint::RankingCategory category, Kivra::Blueprint::RankingPeriod period) const;
  std::shared_ptr<Kivra::Ranking> GetRankingData(Kivra::Blueprint::RankingCategory category) const;
  std::vector<std::shared_ptr<Kivra::RankingReward>> GetRankingReward(Kivra::Blueprint::RankingCategory category) const;

  bool IsCachedFameRankingData() const;
  void SetFameHallData(std::int32_t index, std::shared_ptr<Kivra::FameHall> data);
  std::shared_ptr<Kivra::FameHall> GetFameHallData(std::int32_t index) const;
  bool IsCachedFameHallData(std::int32_t index) const;
  // Sets the visitors' comments in a hall of fame. Ignored if the hall shows the winners of another turn by now.
  void SetFameHallComment(std::int64_t turnID, std::int32_t index, std::shared_ptr<Kivra::FameHallComment> comment);
  // Adds a comment that the player has written.
  void AddFameHallComment(std::int64_t turnID, std::int32_t index, std::string text);

  engine::OrderedMap<Kivra::Blueprint::RankingCategory, std::shared_ptr<Kivra::Ranking>> cachedDayTab;
  engine::OrderedMap<std::int32_t, std::shared_ptr<Kivra::FameHall>> cacheFameHallDic;
  engine::Stamp RankingChangedAt;  // when the ranking with the player's rank was updated
  std::shared_ptr<Kivra::FameRanking> fameRankingData;
  // Sent when the player has collected the reward for a rank.
  engine::Stream<std::shared_ptr<Kivra::RankingChangeRewardCollectState>> RewardCollected;
};
