#pragma once

#include "engine/reactive/Subscription.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class TextureWidget;
}
class UIReuseGrid;
struct DailyMissionData;

// The parts of the game by which the permanent missions are grouped.
enum class TotalType : std::int32_t { Crop = 0, Fruits = 1, Pasture = 2, Plant = 3, Field = 4, Social = 5, Rests = 6 };

// Shows the daily, weekly and permanent missions. The player collects a reward for each finished mission. Daily and
// weekly missions also give points, which fill a gauge with further rewards.
class MissionCenterWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Mission Center Widget";
  // Numbers of the tabs. The tabs and their views have these numbers as names.
  static constexpr int DailyMission = 1, WeekMission = 2, TotalMission = 3, LevelGuide = 4;

  // Updates the current tab.
  void SetupView();
  void OnClickTab(engine::SceneObject* tab);
  // Call this after a reward of the level guide was collected.
  void UpdateLevelGuide();
  // The button's name is the number of its TotalType.
  void OnTotalClick(engine::SceneObject* button);
  // Collects the rewards of all finished missions in the list, one after the other.
  void GetAll();
  void OnClickLineReward(int index, const std::string& missionType);
  // The marker's name is the number of its step on the gauge.
  void OnClickStepReward(engine::SceneObject* marker);
  void OnPressBGOff(engine::SceneObject* marker);
  void OnReleaseBGOff();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;

  engine::Ref<engine::SceneObject> tabs, views, getAllBtn;
  engine::Ref<UIReuseGrid> dailyGrid, weeklyGrid, totalGrid;
  engine::Ref<engine::TextureWidget> _dailyChallengeBanner;
  bool IsGetAll = false;

 private:
  using Row = std::shared_ptr<DailyMissionData>;

  void ChangeTab(int tab);
  void UpdateTabActive();
  void UpdateSlots(int tab);
  std::vector<Row> ListRows(int tab) const;
  void UpdateRefreshTimer(int tab, const Kivra::DailyMission& mission);
  void UpdateStep(int tab);
  void UpdateTotal(TotalType part);
  void SetSelect(TotalType part, bool isSelected);
  void SetTotalNew();
  void IsShowAllRecive(const std::vector<Row>& rows);
  void CollectFirst();
  void PointEffect(int points, const std::string& missionType);
  void UpdateDailyChallengeBanner();
  UIReuseGrid* GridOf(int tab) const;
  engine::SceneObject* ViewOf(int tab) const;

  int currentTab = DailyMission;
  TotalType totalType = TotalType::Crop;
  std::vector<Row> canReceiveList;  // missions in the list whose reward can be collected now
  engine::SubscriptionSet countdown_;
};
