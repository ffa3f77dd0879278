#pragma once

#include "game/core/IJob.h"
#include "game/data/InstanceID.h"

#include <memory>

struct WarpContext;

// Takes the player into the house of the town. (The beginning of it.)
class VisitHouseJob final : public IJob {
 public:
  // With visitTown the player comes from a sign-in or another town, not from outdoors.
  VisitHouseJob(bool visitTown, std::shared_ptr<WarpContext> warpCtx);
  engine::Routine Do() override;
};

// Takes the player into another building. (The beginning of it.)
class VisitBuildingJob final : public IJob {
 public:
  VisitBuildingJob(const InstanceID& buildingID, bool visitTown, std::shared_ptr<WarpContext> warpCtx);
  engine::Routine Do() override;
};

// Takes the player out of the house, or out of another building, into the open. (The beginning of them.)
class LeaveHouseJob final : public IJob {
 public:
  explicit LeaveHouseJob(std::shared_ptr<WarpContext> warpCtx);
  engine::Routine Do() override;
};
class LeaveBuildingJob final : public IJob {
 public:
  explicit LeaveBuildingJob(std::shared_ptr<WarpContext> warpCtx);
  engine::Routine Do() override;
};
