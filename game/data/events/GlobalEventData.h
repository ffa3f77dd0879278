#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// How far the whole world is with its common event, and who has done most.
class GlobalEventData {
 public:
  void SetEventData(std::int32_t worldActionRef, const Kivra::WorldActionEventProgress& progress);
  // Also before anything is known.
  bool IsExpiredGlobalEventData() const;
  // Whether the event is over and the player is among the best.
  bool IsEnableRankingReward() const;

  engine::DateTime expiredTime;
  std::int32_t worldEventRef = 0;
  std::int32_t myRank = 0;
  std::int64_t worldRecord = 0;
  bool finalData = false;
  std::vector<std::shared_ptr<Kivra::WorldActionEventRankingRecord>> recordList;
};
