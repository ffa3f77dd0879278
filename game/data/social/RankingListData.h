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

// The rankings and the hall of fame as they were last told. What is out of date can still be read.
class RankingListData {
 public:
  // The next player has places of their own.
  void Forget();
  void SetRankingData(Kivra::Blueprint::RankingCategory category, Kivra::Blueprint::RankingPeriod period,
                      std::shared_ptr<Kivra::Ranking> data);
  // Only those of the day are kept.
  bool IsCachedRankingData(Kivra::Blueprint::RankingCategory category, Kivra::Blueprint::RankingPeriod period) const;
  std::shared_ptr<Kivra::Ranking> GetRankingData(Kivra::Blueprint::RankingCategory category) const;
  std::vector<std::shared_ptr<Kivra::RankingReward>> GetRankingReward(Kivra::Blueprint::RankingCategory category) const;

  bool IsCachedFameRankingData() const;
  void SetFameHallData(std::int32_t index, std::shared_ptr<Kivra::FameHall> data);
  std::shared_ptr<Kivra::FameHall> GetFameHallData(std::int32_t index) const;
  bool IsCachedFameHallData(std::int32_t index) const;
  // What visitors have written in that hall, unless another turn's winners stand there by now.
  void SetFameHallComment(std::int64_t turnID, std::int32_t index, std::shared_ptr<Kivra::FameHallComment> comment);
  // The player has written there as well.
  void AddFameHallComment(std::int64_t turnID, std::int32_t index, std::string text);

  engine::OrderedMap<Kivra::Blueprint::RankingCategory, std::shared_ptr<Kivra::Ranking>> cachedDayTab;
  engine::OrderedMap<std::int32_t, std::shared_ptr<Kivra::FameHall>> cacheFameHallDic;
  engine::Stamp RankingChangedAt;  // the player's place
  std::shared_ptr<Kivra::FameRanking> fameRankingData;
  // A reward for a place has been collected.
  engine::Stream<std::shared_ptr<Kivra::RankingChangeRewardCollectState>> RewardCollected;
};
