#pragma once

#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

// The daily, weekly and permanent missions, each with its lines (the single tasks) and the points that the player has
// earned.
class MissionCenterData final : public LockableBase {
 public:
  using MissionMap = engine::OrderedMap<std::string, std::shared_ptr<Kivra::DailyMission>>;

  explicit MissionCenterData(const MissionMap& missions);

  void SetData(const std::shared_ptr<Kivra::DailyMission>& mission);
  // Does nothing if the mission already has this line.
  void AddLine(const std::shared_ptr<Kivra::DailyMissionLine>& line, std::string_view lineMission);
  // These do nothing if there is no such mission or line.
  void SetLineState(std::int32_t lineRef, Kivra::DailyMissionLineState lineState, std::string_view type);
  void SetLineValue(std::int32_t lineRef, std::int32_t lineValue, std::string_view type);
  void SetMissionPoint(std::int32_t point, std::string_view type);
  void SetRewardedStep(std::int32_t step, std::string_view type);

  // Return nullptr if there is no such mission or line.
  Kivra::DailyMission* Find(std::string_view type) const;
  Kivra::DailyMissionLine* FindLine(std::int32_t lineRef, std::string_view type) const;

  // Whether the player can collect a reward of the mission, for a finished line or for a step that its points have
  // reached.
  bool IsNewMission(std::string_view type) const;
  // Returns the offset from a step's number to its row in the design table. The weekly steps also count from 1, but
  // follow the daily ones in the table.
  static int GetStepId(std::string_view type) { return type == "WeekMission" ? 5 : 0; }
  // Whether the line's task is to harvest star crops.
  static bool IsStarMission(std::int32_t refIten);

  MissionMap Missions;  // by type: "DailyMission", "WeekMission", "TotalMission"
  engine::Stamp ChangedAt;
  bool IsBeingRenewed = false;  // new missions have been requested from the servers
};
