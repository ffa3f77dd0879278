#pragma once

#include "game/core/jobs/IJob.h"
#include "game/foundation/grid/InstanceID.h"

#include <cstdint>
#include <memory>
#include <string>

class BuildingData;
enum class E_WORLD_EVENT : std::int32_t;
struct WarpContext;
struct WorldSceneData;

// Base of the jobs in which the player goes through a door: the town stays the same, the place changes. Do() takes a
// frame for each of its stages.
class DoorJob : public IJob {
 public:
  engine::Routine Do() override;

 protected:
  DoorJob(std::string name, std::shared_ptr<WarpContext> warpCtx);

  virtual void SwitchToNewSceneContext() = 0;
  virtual void ApplyPayloadToScene() = 0;
  // Does the last steps, after the new place has been set up.
  virtual engine::Routine Arrive() = 0;

  void Tell(E_WORLD_EVENT event) const;
  std::string Describe(std::string_view event) const;

  std::string name;  // for the logs
  std::shared_ptr<WarpContext> warpCtx;
  std::shared_ptr<WorldSceneData> prevSceneInfo;
};

// Takes the player into the house on the shown land.
class VisitHouseJob final : public DoorJob {
 public:
  // `visitTown` is true if the player comes from a sign-in or another town, and not from outdoors. The town is then
  // only complete when this job is done.
  VisitHouseJob(bool visitTown, std::shared_ptr<WarpContext> warpCtx);

 private:
  void SwitchToNewSceneContext() override;
  void ApplyPayloadToScene() override;
  engine::Routine Arrive() override;
  static void RestAtHome();

  bool visitTown;
};

// Takes the player into another building: a shop, the aquarium, the beauty shop or the craft shop.
class VisitBuildingJob final : public DoorJob {
 public:
  VisitBuildingJob(const InstanceID& buildingID, bool visitTown, std::shared_ptr<WarpContext> warpCtx);

 private:
  void SwitchToNewSceneContext() override;
  void ApplyPayloadToScene() override;
  engine::Routine Arrive() override;

  InstanceID buildingID;
  bool visitTown;
  std::shared_ptr<BuildingData> buildingData;
};

// Takes the player out of a building. With a WarpToTakeTrainContext, the player then takes the train.
class LeaveBuildingJob : public DoorJob {
 public:
  explicit LeaveBuildingJob(std::shared_ptr<WarpContext> warpCtx = nullptr);

 protected:
  LeaveBuildingJob(std::string name, std::shared_ptr<WarpContext> warpCtx);
  void SwitchToNewSceneContext() override;
  void ApplyPayloadToScene() override;
  engine::Routine Arrive() override;
};

// Takes the player out of the house. If `warpCtx` was created outdoors on this land, puts them back where they were
// then.
class LeaveHouseJob final : public LeaveBuildingJob {
 public:
  explicit LeaveHouseJob(std::shared_ptr<WarpContext> warpCtx = nullptr);

 private:
  void ApplyPayloadToScene() override;
};
