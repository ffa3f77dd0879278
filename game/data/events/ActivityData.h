#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The competitions of guilds and of players. They run in seasons, and each season has rounds.
class ActivityData {
 public:
  ActivityData();
  // If there are several activities of a type, only the first one is used.
  explicit ActivityData(const std::vector<std::shared_ptr<Kivra::Activity>>& list);

  Kivra::ActivityType GetActivityType(std::int64_t activityId) const;
  // Return the season or round that is ongoing now, or an empty record if there is none.
  std::shared_ptr<Kivra::Season> GetCurrSeason(Kivra::ActivityType type) const;
  std::shared_ptr<Kivra::Round> GetCurrRound(Kivra::ActivityType type) const;
  // Returns all rounds of the season that is ongoing now.
  std::vector<std::shared_ptr<Kivra::Round>> GetRounds(Kivra::ActivityType type) const;

  engine::OrderedMap<Kivra::ActivityType, std::shared_ptr<Kivra::Activity>> activities;

  // The guilds' ranks in the current round, as the servers sent them last, and those of earlier rounds. The servers do
  // not publish the current ranks between RanksHiddenAt and RanksRedisplayedAt.
  std::vector<std::shared_ptr<Kivra::AllianceActivityRank>> GuildRanks;
  std::vector<std::shared_ptr<Kivra::HistoryAllianceActivityRank>> GuildRankHistory;
  engine::DateTime RanksHiddenAt, RanksRedisplayedAt;
};
