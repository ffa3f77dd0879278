#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string>

// One mission. `missionType` is "DailyMission", "WeekMission" or "TotalMission".
struct DailyMissionData final : IReuseCellData {
  DailyMissionData(int index, std::shared_ptr<Kivra::Blueprint::DailyMissionLine> line, std::string missionType);

  std::shared_ptr<Kivra::Blueprint::DailyMissionLine> DailyMissionRef;
  std::string MissionType;
  bool IsStar;  // whether the mission asks for star crops
};

// A row of the mission screen with one mission, its reward, and a button that collects the reward or leads to where the
// mission can be done.
class MissionDailySlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

  void OnClickReward();
  void OnClickShortCut();

  std::shared_ptr<DailyMissionData> dailyData;

 private:
  void UpdateSlot();
  void UpdateRewardView();
};
