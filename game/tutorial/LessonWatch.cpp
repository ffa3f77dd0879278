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
#include "game/core/SceneTransitions.h"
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

// Whether a touch can reach the object at one of partsInRow x partsInRow points that are spread over it; 1 means only
// its middle. Uses the camera of the object's own interface, because the layer does not tell the interfaces apart.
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

// Whether the player can touch a button of the overlay or, unless `isOverlayOnly` is set, of the interface below it.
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

// Returns a name by which an object is recognised when it is shown again. Screens are created anew each time, so the
// path identifies them. Things of the town stay, so the address tells one plot from another.
std::string NameOf(const SceneObject& thing) {
  bool isInTown = !engine::InterfaceRoot::Of(thing);
  std::string name = isInTown ? fmt::format("{} ", static_cast<const void*>(&thing)) : "";
  for (auto* object = &thing; object; object = object->Parent()) name += object->Name() + "/";
  return name;
}

// Whether the player is on the way through a door, on the sign-in page or dragging something. The lesson has no
// influence on these.
bool IsUnderWay() {
  bool isTravelling = SceneHelper::FindSceneTransition() || !GameManager::IsTownActive();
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
  // Touches are checked at once, because a quick player may have finished before the next check.
  bool isTouched = std::ranges::any_of(engine::Input::Touches(), BeginsNow);
  if (passed < kBetweenLooks && !isTouched) return false;
  askedAt_ = now;
  if (CanGoOn()) {
    heldFor_ = 0;
  } else if (!NetworkHelper::IsAnswerAwaited() && (!HasFullHands() || now < touchedAt_ + kRest)) {
    // The time in which the game stood still or waited for the servers does not count, because the player could do
    // nothing.
    heldFor_ += std::min(passed, 2 * kBetweenLooks);
  }
  return heldFor_ >= (HasFullHands() ? kPatienceWithFullHands : kPatience);
}

bool LessonWatch::CanGoOn() {
  if (IsUnderWay()) return true;
  // A talk blocks everything else and is left by its buttons only.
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
  // The player has to press the reel many times, until the fish is tired.
  if (UIManager::Instance().GetCurrentState() == UIState::PondFishing) return;
  SceneObject* bar = CutsceneUITrigger::FindPlacingBar();
  for (const engine::Input::Touch& touch : engine::Input::Touches()) {
    if (!BeginsNow(touch)) continue;
    SceneObject* met = engine::InterfaceInput::ObjectAt(touch.position);
    // A player who gives back what they hold repeats the lesson's steps by choice.
    if (bar && met && shown_ != met && met->IsChildOf(bar)) NoteProgress();
    if (!shown_) continue;
    if (!met)
      met = InputManager::Instance().GetRaycastHitObject(GameManager::Scene->MainCamera()->ScreenRay(touch.position));
    if (shown_ != met) continue;
    isUsed_ = true;
    // Touches do not count while the lesson shows something to drag, or while the player waits for the servers.
    touches_ += !WidgetManager::Instance().IsActive("Finger Widget") && !NetworkHelper::IsAnswerAwaited();
  }
  // The touch may already have changed what the lesson shows.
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
