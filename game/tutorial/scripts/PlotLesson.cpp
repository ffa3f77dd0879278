/*
 * Guides the player through sowing or harvesting, one due plot after the other, and plans where a
 * new plot goes. A Work holds what differs between the tasks: the due test, the screen and its
 * tool, the goal of the drag and the invitation to touch the plot. WorkOnAll() picks a plot and
 * lets Guide() call GuideAt() until that plot is done. GuideAt() invites a touch while the screen
 * is closed and demonstrates the drag once it is shown.
 */
#include "game/tutorial/scripts/PlotLesson.h"

#include "game/foundation/VectorExtensions.h"
#include "game/interaction/ActionButtonID.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/actionmenu/TargetActionWidget.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/SceneHelper.h"
#include "schema/design/Crop.h"
#include "schema/wire/Common.h"

PlotLesson::Work PlotLesson::Sow(std::int32_t seedRef, PlotTest isDue) {
  auto findSeed = [seedRef] {
    auto* seeds = WidgetManager::Instance().Get<CropSeedWidget>(CropSeedWidget::kID);
    return seeds ? seeds->GetButton(seedRef) : nullptr;
  };
  // `Invite` opens the plot's menu through this lesson, so the Work must not outlive it. It puts
  // up no marker, hence the empty `StopInviting`.
  return {.IsDue = std::move(isDue),
          .Screen = std::string(CropSeedWidget::kID),
          .Tool = findSeed,
          .Goal = [](const FarmController& plot) { return plot.GetSceneObject(); },
          .Invite = [this](const FarmController& plot) { Reopen(plot.GetSceneObject()); },
          .StopInviting = [] {}};
}

PlotLesson::Work PlotLesson::Harvest(PlotTest isDue) {
  auto findSickle = [] {
    auto* actions = WidgetManager::Instance().Get<TargetActionWidget>(TargetActionWidget::kID);
    return actions ? actions->GetButton(ActionButtonID::FarmHarvest) : nullptr;
  };
  return {.IsDue = std::move(isDue),
          .Screen = std::string(TargetActionWidget::kID),
          .Tool = findSickle,
          .Goal = [](const FarmController& plot) { return plot.Crop ? plot.Crop->object : nullptr; },
          .Invite =
              [](const FarmController& plot) {
                // GuideAt() comes here repeatedly while the menu is closed, so the target is set
                // up only if the arrow is not at this plot yet.
                if (FindPointedAt() != plot.GetSceneObject()) SceneHelper::ShowFarmTutorialTarget(plot);
              },
          .StopInviting = SceneHelper::HideFarmTutorialTarget};
}

std::vector<PlotLesson::Plot> PlotLesson::FindPlots(const Work& work) {
  // A locked plot is left out, because the servers may still refuse what the player has done there.
  return FarmManager::Instance().FindAll([&](const FarmController& plot) {
    // `IsDue` is tested last, so it only sees plots that are placed and unlocked.
    return !plot.IsPreview() && plot.Object && !plot.IsLocked() && work.IsDue(plot);
  });
}

// Unlike FindPlots(), this includes plots that are locked or have no object.
int PlotLesson::CountPlots() {
  return static_cast<int>(
      FarmManager::Instance().FindAll([](const FarmController& plot) { return !plot.IsPreview(); }).size());
}

// The cell is computed once, in this call. `Goal` stays empty, so the purchase is dragged to
// marked ground.
PlotLesson::Purchase PlotLesson::NextPlot(const Kivra::Blueprint::Farm& design) {
  int width = design.Area()->Width(), height = design.Area()->Height();
  Vector2 pivot = VectorExtensions::ToEngineVector2(*design.PivotOffset());
  return {.Tab = PropSelectWidget::TabFarmTree,
          .PropRef = PropRefID_Farm,
          .Cell = GridSystem::Instance().GetRecommendPos(LessonPlaces::kNewField, width, height, pivot),
          .Width = width,
          .Height = height,
          .Pivot = pivot};
}

void PlotLesson::GuideAt(const Plot& plot, const Work& work) {
  if (!IsShown(work.Screen)) {
    if (HasAnim()) StopAnim();
    // During a drag, the invitation and the touch target are left as they are.
    if (UIManager::Instance().IsItemDragging()) return;
    work.Invite(*plot);
    return UIManager::Instance().SetExclusiveTouchTarget(plot->GetSceneObject());
  }
  if (!HasAnim()) work.StopInviting();
  UIManager::Instance().ClearExclusiveTouchTarget();
  // Holds a copy of `work`, because the goals are asked for again on later passes, after this call
  // has returned. They cover all due plots, not just `plot`.
  auto findGoals = [work] {
    std::vector<engine::Ref<SceneObject>> goals;
    for (const Plot& due : FindPlots(work)) {
      if (SceneObject* goal = work.Goal(*due)) goals.emplace_back(goal);
    }
    return goals;
  };
  Demonstrate({.Screen = work.Screen, .Button = work.Tool, .Goals = findGoals, .LeavesRings = true});
}

engine::Routine PlotLesson::WorkOnAll(Work work, Condition isStuck) {
  // Also runs if the lesson is broken off during a wait, so that no marker or touch restriction
  // stays behind.
  Undo stopInviting([stop = work.StopInviting] {
    stop();
    UIManager::Instance().ClearExclusiveTouchTarget();
  });
  // The search is repeated because one drag can finish several plots: if three are due and two get
  // done, the next round starts at the third.
  for (auto due = FindPlots(work); !due.empty() && !isStuck(); due = FindPlots(work)) {
    Plot plot = due.front();
    LookAtGround(plot->GetSceneObject());
    // Both lambdas refer to locals of this round, which live on in the coroutine while it waits
    // for Guide().
    std::function<void()> guide = [&] { GuideAt(plot, work); };
    // A plot without an object has been removed or stored.
    Condition isDone = [&] { return !plot->Object || plot->IsLocked() || !work.IsDue(*plot) || isStuck(); };
    co_yield Guide(guide, isDone);
    StopAnim();
    work.StopInviting();
    UIManager::Instance().DeselectObject();
    UIManager::Instance().ClearExclusiveTouchTarget();
    co_yield AfterPlot();
    co_yield engine::WaitForSeconds(1);
    co_yield WaitUntilAnswered();  // work that the servers refuse has to be done again
  }
}

engine::Routine PlotLesson::WaitUntilAnswered() {
  // Waits for every plot, including those that were locked by something other than this work.
  co_yield WaitUntil([] { return !FarmManager::Instance().Find(&FarmController::IsLocked); });
}
