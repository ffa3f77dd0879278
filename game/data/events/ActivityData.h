#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The competitions of guilds and of players. They run in seasons, and these in rounds.
class ActivityData {
 public:
  ActivityData();
  // Of several of a type the first one counts.
  explicit ActivityData(const std::vector<std::shared_ptr<Kivra::Activity>>& list);

  Kivra::ActivityType GetActivityType(std::int64_t activityId) const;
  // What runs now; an empty record when nothing does.
  std::shared_ptr<Kivra::Season> GetCurrSeason(Kivra::ActivityType type) const;
  std::shared_ptr<Kivra::Round> GetCurrRound(Kivra::ActivityType type) const;
  // All rounds of the season that runs now.
  std::vector<std::shared_ptr<Kivra::Round>> GetRounds(Kivra::ActivityType type) const;

  engine::OrderedMap<Kivra::ActivityType, std::shared_ptr<Kivra::Activity>> activities;

  // The guilds' ranks in their competition as they were last told, and those of the rounds before. Between the two
  // times nobody is told the current ones.
  std::vector<std::shared_ptr<Kivra::AllianceActivityRank>> GuildRanks;
  std::vector<std::shared_ptr<Kivra::HistoryAllianceActivityRank>> GuildRankHistory;
  engine::DateTime RanksHiddenAt, RanksRedisplayedAt;
};
