/*
 * Holds the daily, weekly and total missions by type name, applies changes to them and decides
 * whether one has something to collect. The constructor fills all three types, so lookups for them
 * succeed from the start. The setters go through Find or FindLine and silently do nothing when the
 * mission or line is unknown.
 */
#include "game/data/quests/MissionCenterData.h"

#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/design/DailyMission.h"
#include "schema/wire/DailyMission.h"

#include <algorithm>

static constexpr std::string_view kMissionTypes[] = {"DailyMission", "WeekMission", "TotalMission"};

MissionCenterData::MissionCenterData(const MissionMap& missions) {
  for (std::string_view type : kMissionTypes) {
    auto* mission = missions.Find(type);
    // Covers both a type that is absent and one stored as null, putting an empty mission in its
    // place. Types other than the three are not taken over.
    Missions.Add(std::string(type), mission && *mission ? *mission : std::make_shared<Kivra::DailyMission>());
  }
}

void MissionCenterData::SetData(const std::shared_ptr<Kivra::DailyMission>& mission) {
  // Replaces the whole mission of that type, including its lines and points.
  if (mission) Missions[mission->Type()] = mission;
}

void MissionCenterData::AddLine(const std::shared_ptr<Kivra::DailyMissionLine>& line, std::string_view lineMission) {
  auto* mission = Find(lineMission);
  // A line whose reference is already in the mission is not added again, and its stored state and
  // value stay as they are.
  if (!mission || !line || FindLine(line->DailyMissionLineRef(), lineMission)) return;
  // Works on a copy of the list and writes it back through the setter.
  auto lines = mission->LineList();
  lines.push_back(line);
  mission->SetLineList(std::move(lines));
}

void MissionCenterData::SetLineState(std::int32_t lineRef, Kivra::DailyMissionLineState lineState,
                                     std::string_view type) {
  if (auto* line = FindLine(lineRef, type)) line->SetLineState(lineState);
}

void MissionCenterData::SetLineValue(std::int32_t lineRef, std::int32_t lineValue, std::string_view type) {
  if (auto* line = FindLine(lineRef, type)) line->SetLineValue(lineValue);
}

void MissionCenterData::SetMissionPoint(std::int32_t point, std::string_view type) {
  if (auto* mission = Find(type)) mission->SetMissionPoint(point);
}

void MissionCenterData::SetRewardedStep(std::int32_t step, std::string_view type) {
  if (auto* mission = Find(type)) mission->SetRewardedStepRef(step);
}

bool MissionCenterData::IsNewMission(std::string_view type) const {
  const auto* mission = Find(type);
  if (!mission) return false;
  const auto& tables = Designs();
  auto isStepReached = [&](std::int32_t id) {
    auto step = tables.DailyMissionStep->Item(id);
    // A step counts if it lies beyond the last rewarded one and the points suffice. With a
    // rewarded step of 2 and a GetStepId of 10, step 12 is out, while step 13 counts once the
    // mission has its points.
    return step && mission->RewardedStepRef() + GetStepId(type) < id && mission->MissionPoint() >= step->Point();
  };
  auto isLineFinished = [&](const auto& line) {
    auto design = tables.DailyMissionLine->Item(line->DailyMissionLineRef());
    // Only lines still in the Opened state count, so a line that has moved on to another state no
    // longer triggers this.
    return design && line->LineState() == Kivra::DailyMissionLineState::Opened &&
           line->LineValue() >= design->GoalValue();
  };
  // Total missions skip the step check, so only their finished lines can make them new.
  auto design = type == "TotalMission" ? nullptr : tables.MissionType->Item(std::string(type));
  return (design && std::ranges::any_of(design->Step(), isStepReached)) ||
         std::ranges::any_of(mission->LineList(), isLineFinished);
}

bool MissionCenterData::IsStarMission(std::int32_t refIten) {
  constexpr std::int32_t kStarCrops[] = {GameConfig::Contents::ItemRefID_StarCrop,
                                         GameConfig::Contents::ItemRefID_LandStarCrop};
  auto line = Designs().DailyMissionLine->Item(refIten);
  // True if at least one of the line's targets is a star crop; a line may have other targets as
  // well.
  return line && line->Action() == Kivra::Blueprint::DailyMissionAction::FarmCropCollect &&
         std::ranges::find_first_of(line->ActionTarget(), kStarCrops) != line->ActionTarget().end();
}

// The mission stays owned by the map, so do not keep this pointer across SetData, which may
// replace it.
Kivra::DailyMission* MissionCenterData::Find(std::string_view type) const {
  auto* mission = Missions.Find(type);
  return mission ? mission->get() : nullptr;
}

Kivra::DailyMissionLine* MissionCenterData::FindLine(std::int32_t lineRef, std::string_view type) const {
  auto* mission = Find(type);
  return mission ? FindBy(mission->LineList(), &Kivra::DailyMissionLine::DailyMissionLineRef, lineRef).get() : nullptr;
}
