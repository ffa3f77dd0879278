#pragma once

#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

// The missions of the day, of the week and of always, each with its lines and the points that they have brought.
class MissionCenterData final : public LockableBase {
 public:
  using MissionMap = engine::OrderedMap<std::string, std::shared_ptr<Kivra::DailyMission>>;

  explicit MissionCenterData(const MissionMap& missions);

  void SetData(const std::shared_ptr<Kivra::DailyMission>& mission);
  // Unless the mission has it already.
  void AddLine(const std::shared_ptr<Kivra::DailyMissionLine>& line, std::string_view lineMission);
  // What there is no mission or line for changes nothing.
  void SetLineState(std::int32_t lineRef, Kivra::DailyMissionLineState lineState, std::string_view type);
  void SetLineValue(std::int32_t lineRef, std::int32_t lineValue, std::string_view type);
  void SetMissionPoint(std::int32_t point, std::string_view type);
  void SetRewardedStep(std::int32_t step, std::string_view type);

  // Nothing when there is none.
  Kivra::DailyMission* Find(std::string_view type) const;
  Kivra::DailyMissionLine* FindLine(std::int32_t lineRef, std::string_view type) const;

  // The mission has a reward to collect: for a finished line, or for a step that its points have reached.
  bool IsNewMission(std::string_view type) const;
  // The steps of the week are counted from 1 like those of the day, but follow them in the table.
  static int GetStepId(std::string_view type) { return type == "WeekMission" ? 5 : 0; }
  // Whether the line wants star crops harvested.
  static bool IsStarMission(std::int32_t refIten);

  MissionMap Missions;  // by type: "DailyMission", "WeekMission", "TotalMission"
  engine::Stamp ChangedAt;
  bool IsBeingRenewed = false;  // the servers have been asked for new ones
};
