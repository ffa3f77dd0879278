#include "game/tutorial/LessonWatch.h"

#include "engine/platform/device/Input.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/touch/Finger.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/foundation/LayerDef.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TownTarget.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"

#include <algorithm>

using engine::SceneObject;

namespace {

constexpr double kPatience = 30, kPatienceWithFullHands = 120, kRest = 10;  // seconds
constexpr int kTouchesInVain = 25;

bool IsReachable(const SceneObject& object) {
  auto point = object.IsActive() ? engine::Finger::PointOf(object) : std::nullopt;
  return point && engine::InterfaceInput::ObjectAt(*point) == &object;
}

bool HasButton(const SceneObject& screen) {
  return std::ranges::any_of(screen.GetComponentsInChildren<engine::Button>(),
                             [](auto* button) { return button->IsEnabled() && IsReachable(*button->object); });
}

// In either interface, or only in the one that lies over everything and always answers.
bool HasOpenQuestion(bool isOverlayOnly) {
  for (int layer : {LayerDef::guiOverlay, LayerDef::gui}) {
    auto interface = WidgetManager::Instance().GetUIRoot(layer);
    if (interface && interface->uiRoot && HasButton(*interface->uiRoot->object)) return true;
    if (isOverlayOnly) break;
  }
  return false;
}

bool HasFullHands() {
  UIState state = UIManager::Instance().GetCurrentState();
  return state == UIState::PlaceOutdoor || state == UIState::PlaceIndoor;
}

// Others have the say: the way through a door, or a stroke of the player's own finger.
bool IsUnderWay() {
  UIState state = UIManager::Instance().GetCurrentState();
  bool isTravelling = state == UIState::Transition || state == UIState::TransitionPre ||
                      state == UIState::TransitionPost || !GameManager::IsTownActive();
  return isTravelling || UIManager::Instance().IsItemDragging();
}

}  // namespace

void LessonWatch::Begin() {
  *this = {};
  askedAt_ = engine::Clock::Time();
}

bool LessonWatch::HasLost() {
  CountTouches();
  if (touches_ >= kTouchesInVain) return true;
  constexpr double kBetweenLooks = 0.5;
  double now = engine::Clock::Time(), passed = now - askedAt_;
  if (passed < kBetweenLooks) return false;
  askedAt_ = now;
  if (CanGoOn()) {
    heldFor_ = 0;
  } else if (!HasFullHands() || now < touchedAt_ + kRest) {
    // While the game stood still nobody could do anything.
    heldFor_ += std::min(passed, 2 * kBetweenLooks);
  }
  return heldFor_ >= (HasFullHands() ? kPatienceWithFullHands : kPatience);
}

bool LessonWatch::CanGoOn() {
  if (IsUnderWay()) return true;
  // A talk takes the whole attention, and is left by its buttons only.
  SceneObject* talk = WidgetManager::Instance().Find(DialogWidget::kID);
  if (talk && talk->IsActive()) return HasButton(*talk) || HasOpenQuestion(true);
  if (TownTarget::IsReachable()) return true;
  if (!CutsceneUITrigger::IsShut()) return HasOpenQuestion(false);
  SceneObject* target = CutsceneUITrigger::GetExclusiveTouchTarget();
  return (target && IsReachable(*target)) || HasOpenQuestion(true);
}

void LessonWatch::CountTouches() {
  using Phase = engine::Input::Touch::Phase;
  if (!engine::Input::Touches().empty()) touchedAt_ = engine::Clock::Time();
  // The reel is pressed until the fish is tired.
  if (UIManager::Instance().GetCurrentState() == UIState::PondFishing) return;
  SceneObject* shown = CutsceneUITrigger::GetExclusiveTouchTarget();
  if (!shown) shown = TownTarget::Find();
  if (!shown || touched_ != shown) touches_ = 0;
  touched_ = shown;
  if (!shown) return;
  for (const engine::Input::Touch& touch : engine::Input::Touches()) {
    if (touch.phase != Phase::Began) continue;
    SceneObject* met = engine::InterfaceInput::ObjectAt(touch.position);
    if (!met)
      met = InputManager::Instance().GetRaycastHitObject(GameManager::Scene->MainCamera()->ScreenRay(touch.position));
    touches_ += met == shown;
  }
}
