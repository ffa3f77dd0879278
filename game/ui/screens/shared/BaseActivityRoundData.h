/*
 * Gives a list one common view of rounds, whatever activity they belong to. Each kind of row
 * supplies its own times, status and rewards, and handles its own button.
 */
#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// A row in a list of an activity's rounds.
class BaseActivityRoundData : public IReuseCellData {
 public:
  // Index is a member of the base class, so it cannot stand in the initializer list.
  explicit BaseActivityRoundData(int index) { Index = index; }

  virtual engine::DateTime GetStartTime() const = 0;
  virtual Kivra::ActivityStatus GetStatus() const = 0;
  virtual std::vector<std::shared_ptr<Kivra::RoundDetail>> GetRoundDetails() const = 0;
  virtual std::vector<std::shared_ptr<Kivra::ActivityRewardInConf>> GetRewards() const = 0;
  virtual void OnCheckButtonClick() = 0;
};
