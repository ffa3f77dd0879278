#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The event in which all players in the world take part together: its progress and the ranking of the best players.
class GlobalEventData {
 public:
  void SetEventData(std::int32_t worldActionRef, const Kivra::WorldActionEventProgress& progress);
  // Also returns true if the servers have sent no event.
  bool IsExpiredGlobalEventData() const;
  // Whether the event is over and the player is in its ranking.
  bool IsEnableRankingReward() const;

  engine::DateTime expiredTime;
  std::int32_t worldEventRef = 0;
  std::int32_t myRank = 0;
  std::int64_t worldRecord = 0;
  bool finalData = false;
  std::vector<std::shared_ptr<Kivra::WorldActionEventRankingRecord>> recordList;
};
