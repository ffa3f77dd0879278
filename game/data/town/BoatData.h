#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The boat (a dragon, to look at) that brings boxes to fill. Once all are full it leaves, and comes back with rewards.
class BoatData {
 public:
  explicit BoatData(const Kivra::Boat& boat);
  void UpdateBoatBoxItem(const Kivra::BoatChangeBoxState& changeSet);

  engine::ReactiveValue<Kivra::BoatState> BoatState;
  engine::DateTime DepartAt, RewardAt;
  std::vector<std::shared_ptr<Kivra::BoatBox>> BoxList;
  std::vector<std::shared_ptr<Kivra::RewardItem>> RewardList;
  std::int32_t TradingTimeMinute = 0;
  bool CoolTimeSkipped = false;  // it is back early, and has yet to be seen to arrive
  engine::Stamp BoxUpdatedAt;
  bool IsTutorial = false;  // not a real one
};
