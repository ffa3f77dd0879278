#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The boat, which looks like a dragon. It brings boxes that the player fills with goods. When all are full it leaves,
// and later returns with rewards.
class BoatData {
 public:
  explicit BoatData(const Kivra::Boat& boat);
  void UpdateBoatBoxItem(const Kivra::BoatChangeBoxState& changeSet);

  engine::ReactiveValue<Kivra::BoatState> BoatState;
  engine::DateTime DepartAt, RewardAt;
  std::vector<std::shared_ptr<Kivra::BoatBox>> BoxList;
  std::vector<std::shared_ptr<Kivra::RewardItem>> RewardList;
  std::int32_t TradingTimeMinute = 0;
  bool CoolTimeSkipped = false;  // the boat has returned early, and its arrival has not been shown yet
  engine::Stamp BoxUpdatedAt;
  bool IsTutorial = false;  // a lesson is showing how the boat leaves
};
