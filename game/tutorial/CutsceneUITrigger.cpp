/*
 * Filters the presses and releases that reach the interface's widgets. The setters only store a
 * target and its options; OnPress(), which Shut() installs as the input's press filter and
 * ClearTrigger() removes, reads them when a touch arrives. KeepTargetInView() has to run in every
 * frame, because it also moves the deadline by which FindUnasked() tells a screen that opened by
 * itself from one that the lesson uses.
 */
#include "game/tutorial/CutsceneUITrigger.h"

#include "engine/physics/Collider2D.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceRoot.h"
#include "game/foundation/LayerDef.h"
#include "game/tutorial/ListsAbove.h"
#include "game/tutorial/TopScreen.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowTransform.h"
#include "game/ui/framework/locators/ArrowWidget.h"
#include "game/ui/screens/placing/MoveIndoorWidget.h"
#include "game/ui/screens/placing/MoveOutdoorWidget.h"

namespace CutsceneUITrigger {
namespace {

using engine::SceneObject;

constexpr std::string_view kArrow = "Touch Arrow Surface Widget";

engine::Ref<SceneObject> exclusiveTouchTarget;
Core::Action<> onClickTouchTarget;
bool touchHoldLock = false;
bool isShut = false;
ListsAbove lists;
engine::Ref<SceneObject> topScreen;
// Clock time up to which the screen on top still counts as the lesson's own.
double isAskedUntil = 0;

void WatchTopScreen() {
  constexpr double kMoment = 1;  // seconds in which the lesson has to point into a new screen
  SceneObject* top = isShut ? TopScreen::Find() : nullptr;
  bool isPointedInto = top && exclusiveTouchTarget && exclusiveTouchTarget->IsChildOf(top);
  // A screen that opens at 20 s without a target in it is unasked after 21 s. While the target is
  // inside, the deadline moves on in each frame, so the screen stays the lesson's for a moment
  // after the target is cleared.
  if (top != topScreen || isPointedInto) isAskedUntil = engine::Clock::Time() + kMoment;
  topScreen = top;
}

bool IsInOverlay(const SceneObject& obj) {
  auto overlay = WidgetManager::Instance().GetUIRoot(LayerDef::guiOverlay);
  return overlay && overlay->uiRoot && obj.IsChildOf(overlay->uiRoot->object);
}

// Returns whether the widget is told of the press or the release.
bool OnPress(SceneObject& obj, bool press) {
  if (IsInOverlay(obj)) return true;
  if (exclusiveTouchTarget != &obj) {
    auto isIn = [&obj](const SceneObject* screen) { return screen && obj.IsChildOf(screen); };
    return isIn(FindUnasked()) || isIn(FindPlacingBar());
  }
  // Works on a copy, because the action may set another target and so replace onClickTouchTarget
  // while it runs.
  if (auto action = onClickTouchTarget) {
    action();
    return false;
  }
  // The target is cleared before the widget hears of the release, so a new target that the
  // widget's own action sets is kept.
  if (!press && !touchHoldLock) ClearExclusiveTouchTarget(true);
  return true;
}

void LetThrough(SceneObject* target) {
  exclusiveTouchTarget = target;
  onClickTouchTarget = {};
  lists.Hold(target);
}

void Shut() {
  isShut = true;
  engine::Input::SetPressFilter(OnPress);
}

void HideArrow(bool hideArrow) {
  if (hideArrow) WidgetManager::Instance().Hide(kArrow);
}

bool IsPointedAt(SceneObject* obj) {
  using enum WidgetBaseEx::WidgetState;
  auto* arrow = WidgetManager::Instance().Get<ArrowWidget>(kArrow);
  if (!arrow || !arrow->object->IsActive()) return false;
  // An arrow that is shrinking is still active, but will soon be gone, so it does not count.
  bool isLeaving = arrow->reqState == Shrinked || arrow->currentState == ShrinkProgress;
  return !isLeaving && arrow->GetComponent<TFollowTransform>()->target == obj;
}

}  // namespace

void SetDummyExclusiveTouchTarget() {
  LetThrough(nullptr);
  Shut();
}

void SetExclusiveTouchTarget(SceneObject* obj, bool showArrow, int rotate, bool holdLock, Core::Action<> onClick) {
  // OnPress() compares objects by address, so the target must be the child that has the collider.
  // The arrow still points at `obj`, which must not be null.
  auto* collider = obj->GetComponentInChildren<engine::Collider2D>();
  exclusiveTouchTarget = collider ? collider->object : obj;
  Shut();
  lists.Hold(exclusiveTouchTarget.Get());
  // Comes after Shut() and the new target, because WatchTopScreen() needs both: a screen that
  // counted as unasked is the lesson's again at once.
  KeepTargetInView();
  if (showArrow) {
    if (IsPointedAt(obj)) return;
    if (auto* arrow = WidgetManager::Instance().Show<ArrowWidget>(kArrow)) {
      arrow->SetTarget(obj);
      arrow->object->SetLocalAngles({0, static_cast<float>(rotate), 0});
    }
  }
  onClickTouchTarget = std::move(onClick);
  touchHoldLock = holdLock;
}

void ClearExclusiveTouchTarget(bool hideArrow) {
  // Leaves the filter as it is, so this blocks the widgets only if they were shut before.
  LetThrough(nullptr);
  HideArrow(hideArrow);
}

void ClearTrigger(bool hideArrow) {
  LetThrough(nullptr);
  isShut = false;
  engine::Input::SetPressFilter({});
  HideArrow(hideArrow);
}

bool IsShut() { return isShut; }
SceneObject* GetExclusiveTouchTarget() { return exclusiveTouchTarget.Get(); }

SceneObject* FindPlacingBar() {
  for (std::string_view id : {MoveOutdoorWidget::kID, MoveIndoorWidget::kID}) {
    // A bar stays active after it has been closed, so the other one may be in use.
    SceneObject* bar = WidgetManager::Instance().Find(id);
    if (bar && TopScreen::IsOpen(*bar)) return bar;
  }
  return nullptr;
}

SceneObject* FindUnasked() { return engine::Clock::Time() > isAskedUntil ? topScreen.Get() : nullptr; }

void KeepTargetInView() {
  // Needed without a target too: an unasked screen must stay usable while all else is blocked.
  WatchTopScreen();
  if (!exclusiveTouchTarget) return lists.Hold(nullptr);
  lists.KeepInView(*exclusiveTouchTarget);
}

}  // namespace CutsceneUITrigger
