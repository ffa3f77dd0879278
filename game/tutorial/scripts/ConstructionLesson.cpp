/*
 * Guides the player through the construction of a building until it is done, stuck or gone. One
 * function picks the target again and again: the button on an expanded screen, else the building
 * in town if neither screen is shown.
 */
#include "game/tutorial/scripts/ConstructionLesson.h"

#include "game/characters/camera/CameraController.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/facility/FacilityWidget.h"
#include "game/ui/screens/town/UnderconstructionWidget.h"

static engine::SceneObject* ButtonToGoOn() {
  WidgetManager& widgets = WidgetManager::Instance();
  auto* wait = widgets.Get<UnderconstructionWidget>(UnderconstructionWidget::kID);
  if (wait && wait->IsExpanded()) return wait->tButtonEnabler->object;
  auto* needs = widgets.Get<FacilityWidget>(FacilityWidget::kID);
  return needs && needs->IsExpanded() ? needs->object->At("Child/Button") : nullptr;
}

engine::Routine ConstructionLesson::SeeBuilt(Construction work) {
  Undo stopPointing(StopPointingInTown);
  if (SceneObject* object = work.Object()) Camera().SetLookAtTarget(object);
  co_yield engine::WaitForSeconds(1);
  // True while the last target was a button, so that a switch clears the old pointer just once. At
  // the first button exchange() returns false and the town pointer stops; at the next call it
  // returns true and nothing is stopped.
  bool hasGate = false;
  std::function<void()> guide = [&] {
    SceneObject* button = work.IsAsked() ? nullptr : ButtonToGoOn();
    if (button) {
      if (!std::exchange(hasGate, true)) StopPointingInTown();
      return Gate(*button);
    }
    if (std::exchange(hasGate, false)) CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    // Points at nothing until the servers have answered, so that the player does not pay twice.
    if (work.IsAsked()) return StopPointingInTown();
    if (!IsShown(UnderconstructionWidget::kID) && !IsShown(FacilityWidget::kID)) PointInTown(work.Object());
  };
  // Being stuck counts only when no request is pending, since the answer may still change that.
  Condition isOver = [&] { return !work.Object() || work.IsDone() || (!work.IsAsked() && work.IsStuck()); };
  co_yield Guide(guide, isOver);
  CutsceneUITrigger::ClearExclusiveTouchTarget(true);
  co_yield WaitUntilFree();
}
