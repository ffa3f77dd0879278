#include "game/tutorial/scripts/PlotLesson.h"

#include "game/ui/framework/UIManager.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"

std::vector<PlotLesson::Plot> PlotLesson::FindPlots(const Work& work) {
  return FarmManager::Instance().FindAll(
      [&](const FarmController& plot) { return !plot.IsPreview() && plot.Object && work.IsDue(plot); });
}

void PlotLesson::GuideAt(const Plot& plot, const Work& work, bool& isInvited) {
  if (!IsShown(work.Screen)) {
    if (HasAnim()) StopAnim();
    if (UIManager::Instance().IsItemDragging() || isInvited || !work.IsDue(*plot)) return;
    work.Invite(*plot);
    UIManager::Instance().SetExclusiveTouchTarget(plot->GetSceneObject());
    isInvited = true;
  } else if (!HasAnim()) {
    if (std::exchange(isInvited, false)) work.StopInviting();
    UIManager::Instance().ClearExclusiveTouchTarget();
    auto findGoals = [work] {
      std::vector<engine::Ref<SceneObject>> goals;
      for (const Plot& due : FindPlots(work)) {
        if (SceneObject* goal = work.Goal(*due)) goals.emplace_back(goal);
      }
      return goals;
    };
    StartAnim(Demonstrate({.Screen = work.Screen, .Button = work.Tool, .Goals = findGoals, .LeavesRings = true}));
  }
}

engine::Routine PlotLesson::WorkOnAll(Work work, Condition isStuck) {
  Undo stopInviting([stop = work.StopInviting] {
    stop();
    UIManager::Instance().ClearExclusiveTouchTarget();
  });
  for (auto due = FindPlots(work); !due.empty() && !isStuck(); due = FindPlots(work)) {
    Plot plot = due.front();
    LookAtGround(plot->GetSceneObject());
    bool isInvited = false;
    std::function<void()> guide = [&] { GuideAt(plot, work, isInvited); };
    // A plot that is removed or stored is nobody's any more.
    Condition isDone = [&] { return !plot->Object || !work.IsDue(*plot) || isStuck(); };
    co_yield Guide(guide, isDone);
    StopAnim();
    work.StopInviting();
    UIManager::Instance().DeselectObject();
    UIManager::Instance().ClearExclusiveTouchTarget();
    co_yield WaitUntilFree();
    co_yield engine::WaitForSeconds(1);
  }
}
