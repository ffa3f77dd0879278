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

// The player goes through a door: the town stays, the place changes. It takes a frame for each of its steps. Used once.
class DoorJob : public IJob {
 public:
  engine::Routine Do() override;

 protected:
  DoorJob(std::string name, std::shared_ptr<WarpContext> warpCtx);

  virtual void SwitchToNewSceneContext() = 0;
  virtual void ApplyPayloadToScene() = 0;
  // The last steps, in which the new place comes to life.
  virtual engine::Routine Arrive() = 0;

  void Tell(E_WORLD_EVENT event) const;
  std::string Describe(std::string_view event) const;

  std::string name;  // for the logs
  std::shared_ptr<WarpContext> warpCtx;
  std::shared_ptr<WorldSceneData> prevSceneInfo;
};

// Takes the player into the house of the town.
class VisitHouseJob final : public DoorJob {
 public:
  // With visitTown the player comes from a sign-in or another town, not from outdoors: then the town is not complete
  // before this is done.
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

// Takes the player out into the open; a context may have more to do there.
class LeaveBuildingJob : public DoorJob {
 public:
  explicit LeaveBuildingJob(std::shared_ptr<WarpContext> warpCtx = nullptr);

 protected:
  LeaveBuildingJob(std::string name, std::shared_ptr<WarpContext> warpCtx);
  void SwitchToNewSceneContext() override;
  void ApplyPayloadToScene() override;
  engine::Routine Arrive() override;
};

// Out of the house, the player may come back to the very place where they were.
class LeaveHouseJob final : public LeaveBuildingJob {
 public:
  explicit LeaveHouseJob(std::shared_ptr<WarpContext> warpCtx = nullptr);

 private:
  void ApplyPayloadToScene() override;
};
