#include "game/tutorial/LessonWatch.h"

#include "engine/physics/Collider2D.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/foundation/LayerDef.h"
#include "game/net/requests/Awaited.h"
#include "game/net/signin/LoginManager.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TownTarget.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

using engine::SceneObject;

namespace {

constexpr double kPatience = 30, kPatienceWithFullHands = 120, kRest = 10;  // seconds
constexpr int kTouchesInVain = 25, kRoundsInVain = 10;

// The parts are looked at row by row. One is the middle. What sees it is told by where it hangs: a question lies over
// everything, and its buttons have the layer of all others.
bool IsReachable(const SceneObject& object, int partsInRow = 1) {
  auto* collider = object.IsActive() ? object.GetComponent<engine::Collider2D>() : nullptr;
  auto* interface = collider ? engine::InterfaceRoot::Of(object) : nullptr;
  const engine::Camera* camera = interface ? interface->Camera() : nullptr;
  if (!camera) return false;
  engine::Vector3 low = camera->WorldToScreen(collider->WorldBounds().Min());
  engine::Vector3 way = camera->WorldToScreen(collider->WorldBounds().Max()) - low;
  engine::Rect screen{0, 0, static_cast<float>(engine::Screen::Width()), static_cast<float>(engine::Screen::Height())};
  auto share = [partsInRow](int part) { return (static_cast<float>(part) + 0.5f) / static_cast<float>(partsInRow); };
  for (int part = 0; part < partsInRow * partsInRow; part++) {
    engine::Vector2 point(low.x + way.x * share(part % partsInRow), low.y + way.y * share(part / partsInRow));
    if (screen.Contains(point) && engine::InterfaceInput::ObjectAt(point) == &object) return true;
  }
  return false;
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

bool BeginsNow(const engine::Input::Touch& touch) { return touch.phase == engine::Input::Touch::Phase::Began; }

bool HasFullHands() {
  UIState state = UIManager::Instance().GetCurrentState();
  return state == UIState::PlaceOutdoor || state == UIState::PlaceIndoor;
}

// Screens are made anew each time. Things of the town stay, and each plot is one of its own.
std::string NameOf(const SceneObject& thing) {
  bool isInTown = !engine::InterfaceRoot::Of(thing);
  std::string name = isInTown ? fmt::format("{} ", static_cast<const void*>(&thing)) : "";
  for (auto* object = &thing; object; object = object->Parent()) name += object->Name() + "/";
  return name;
}

// Others have the say: the way through a door, a wallet's page, or a stroke of the player's own finger.
bool IsUnderWay() {
  UIState state = UIManager::Instance().GetCurrentState();
  bool isTravelling = state == UIState::Transition || state == UIState::TransitionPre ||
                      state == UIState::TransitionPost || !GameManager::IsTownActive();
  return isTravelling || LoginManager::Instance().IsSigningIn() || UIManager::Instance().IsItemDragging();
}

}  // namespace

void LessonWatch::Begin() {
  *this = {};
  askedAt_ = engine::Clock::Time();
}

bool LessonWatch::HasLost() {
  CountTouches();
  if (touches_ >= kTouchesInVain || isCircling_) return true;
  constexpr double kBetweenLooks = 0.5;
  double now = engine::Clock::Time(), passed = now - askedAt_;
  // A quick finger has answered before the next look.
  bool isTouched = std::ranges::any_of(engine::Input::Touches(), BeginsNow);
  if (passed < kBetweenLooks && !isTouched) return false;
  askedAt_ = now;
  if (CanGoOn()) {
    heldFor_ = 0;
  } else if (!NetworkHelper::IsAnswerAwaited() && (!HasFullHands() || now < touchedAt_ + kRest)) {
    // While the game stood still, or waited for the servers, nobody could do anything.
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
  SceneObject* bar = CutsceneUITrigger::FindPlacingBar();
  if (bar && HasButton(*bar)) return true;
  if (!CutsceneUITrigger::IsShut()) return HasOpenQuestion(false);
  constexpr int kPartsInRow = 5;
  SceneObject* target = CutsceneUITrigger::GetExclusiveTouchTarget();
  SceneObject* unasked = CutsceneUITrigger::FindUnasked();
  return (target && IsReachable(*target, kPartsInRow)) || (unasked && HasButton(*unasked)) || HasOpenQuestion(true);
}

void LessonWatch::CountTouches() {
  if (!engine::Input::Touches().empty()) touchedAt_ = engine::Clock::Time();
  // The reel is pressed until the fish is tired.
  if (UIManager::Instance().GetCurrentState() == UIState::PondFishing) return;
  SceneObject* bar = CutsceneUITrigger::FindPlacingBar();
  for (const engine::Input::Touch& touch : engine::Input::Touches()) {
    if (!BeginsNow(touch)) continue;
    SceneObject* met = engine::InterfaceInput::ObjectAt(touch.position);
    // Whoever gives back what they hold goes round of their own accord.
    if (bar && met && shown_ != met && met->IsChildOf(bar)) NoteProgress();
    if (!shown_) continue;
    if (!met)
      met = InputManager::Instance().GetRaycastHitObject(GameManager::Scene->MainCamera()->ScreenRay(touch.position));
    if (shown_ != met) continue;
    isUsed_ = true;
    // What the hand drags is not for tapping, and who waits for the servers is not held by the lesson.
    touches_ += !WidgetManager::Instance().IsActive("Finger Widget") && !NetworkHelper::IsAnswerAwaited();
  }
  // The touch may have changed it already.
  SceneObject* shown = CutsceneUITrigger::GetExclusiveTouchTarget();
  if (!shown) shown = TownTarget::Find();
  if (!shown || shown_ != shown) touches_ = 0;
  shown_ = shown;
  if (shown) CountRounds(NameOf(*shown));
}

void LessonWatch::CountRounds(const std::string& shown) {
  if (shown == lastShown_) return;
  if (std::exchange(isUsed_, false)) {
    if (!rounds_.contains(lastShown_)) {
      for (auto& [name, count] : rounds_) count = 0;
    }
    isCircling_ = ++rounds_[lastShown_] >= kRoundsInVain;
  }
  lastShown_ = shown;
}
