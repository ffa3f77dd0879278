#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string>

// A line of the missions of a kind: "DailyMission", "WeekMission" or "TotalMission".
struct DailyMissionData final : IReuseCellData {
  DailyMissionData(int index, std::shared_ptr<Kivra::Blueprint::DailyMissionLine> line, std::string missionType);

  std::shared_ptr<Kivra::Blueprint::DailyMissionLine> DailyMissionRef;
  std::string MissionType;
  bool IsStar;  // wants star crops
};

// Its row in the mission screen: what is to be done and what it brings, and a button that collects that, or leads to
// where the work is.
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
