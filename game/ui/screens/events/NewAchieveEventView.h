#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

namespace engine {
class Grid;
class ScrollView;
class Template;
}  // namespace engine
class EventData;

// An event with goals: one row for each step, with its rewards and the player's progress. Goals count spent crystals or
// actions; some events have to be bought first.
class NewAchieveEventView : public engine::Component {
 public:
  void RequestLayOut(std::shared_ptr<EventData> event, bool isChangeData);
  void OnClickMoneyAchieve(engine::SceneObject* slot, std::int32_t eventId, std::int16_t step);
  void OnClickGoalItem(engine::SceneObject* slot, std::int32_t eventId, std::int16_t step);
  void OnClickGoalAchieve(engine::SceneObject* slot, std::int32_t eventId, std::int16_t step);
  void OnTimeout();

  std::shared_ptr<engine::Template> moneyAccumulationSlotPrefab;
  engine::Ref<engine::Grid> uiGrid;
  engine::Ref<engine::ScrollView> scrollView;
  engine::Ref<engine::SceneObject> expireTimer, refreshTimer;

 private:
  using Claim = void (NewAchieveEventView::*)(engine::SceneObject*, std::int32_t, std::int16_t);
  template <class Event, class Progress>
  void LayOut(const Event& event, const Progress* progress, engine::DateTime endAt, Claim claim);
  void ShowRefresh(engine::DateTime startAt, engine::DateTime endAt);
  void ShowPrice(const Kivra::GoalItemEvent& event, bool isBought);
  // Scrolls to canRewardSlot once the screen is open.
  engine::Routine ScrollToRewardable();

  std::shared_ptr<EventData> eventData;
  engine::Ref<engine::SceneObject> canRewardSlot;  // the step that can be collected next
  engine::RoutineHandle scrolling_;                // runs ScrollToRewardable()
};

// The same view under a second name for templates.
class AchieveEventView final : public NewAchieveEventView {};
