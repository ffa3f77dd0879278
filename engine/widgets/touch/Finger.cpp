/*
 * Simulates a finger by feeding points to Input and running a frame after each change, so that the
 * game sees every step. Move() and Rest() measure time with the unscaled clock, which frame_() has
 * to advance, or they would not end. Touch() finds a button by name, waits until it stands still
 * and taps it. An object is reachable if InterfaceInput finds that same object at its middle on
 * the screen.
 */
#include "engine/widgets/touch/Finger.h"

#include "engine/physics/ColliderBase.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/WidgetWorld.h"
#include "engine/widgets/touch/EventCamera.h"
#include "engine/widgets/touch/InterfaceInput.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <set>
#include <utility>

namespace engine {
namespace {

// A child or neighbour that takes the touch at the object's middle makes the object itself
// unreachable.
bool IsReachable(const SceneObject& object) {
  std::optional<Vector2> point = Finger::PointOf(object);
  return point && InterfaceInput::ObjectAt(*point) == &object;
}

// Returns the names of all objects that can be touched now, in the form that FindAll() takes.
std::set<std::string> NamesOfReachable() {
  auto found =
      Scenes::FindAll([](const SceneObject& one) { return one.GetComponent<ColliderBase>() && IsReachable(one); });
  std::set<std::string> names;
  for (const SceneObject* one : found) {
    // Names such as "Close" or "BG" are used by many buttons, so the parent's name is put before them.
    bool isAlone = std::ranges::count(found, one->Name(), &SceneObject::Name) == 1;
    names.insert(isAlone || !one->Parent() ? one->Name() : one->Parent()->Name() + "/" + one->Name());
  }
  return names;
}

// Whether the object lies below objects with all these names, in this order.
bool LiesBelow(const SceneObject& object, std::string_view names) {
  for (const SceneObject* above = object.Parent(); above && !names.empty(); above = above->Parent()) {
    // Without a slash, rfind() returns npos, and adding 1 wraps to 0, so the whole text is the
    // name.
    std::size_t start = names.rfind('/') + 1;
    if (above->Name() == names.substr(start)) names = names.substr(0, start > 0 ? start - 1 : 0);
  }
  return names.empty();
}

}  // namespace

void Finger::Press(Vector2 point) {
  Input::TouchDown(number_, point_ = point);
  frame_();
}

void Finger::Move(Vector2 point, double seconds) {
  Vector2 from = point_;
  double passed = 0;
  for (bool isThere = false; !isThere; passed += Clock::UnscaledDeltaTime()) {
    // The length of the last frame serves as a forecast for the coming one, and `passed` then adds
    // the real length. With 0.2 seconds and frames of 0.05, the finger goes to 1/4, 1/2, 3/4 and
    // the end.
    double next = passed + Clock::UnscaledDeltaTime();
    // The tolerance keeps rounding from costing an extra frame. If `seconds` is 0, this is true at
    // once, so the division below is not reached.
    isThere = next >= seconds - 1e-4;
    point_ = isThere ? point : Lerp(from, point, static_cast<float>(next / seconds));
    Input::TouchMove(number_, point_);
    frame_();
  }
}

void Finger::Rest(double seconds) {
  // With 0 seconds no frame runs, so a Tap() takes two frames: one for the press and one for the
  // release.
  for (double end = Clock::UnscaledTime() + seconds - 1e-4; Clock::UnscaledTime() < end;) frame_();
}

void Finger::Release() {
  Input::TouchUp(number_);
  frame_();
}

void Finger::Tap(Vector2 point) { Hold(point, 0); }

void Finger::Hold(Vector2 point, double seconds) {
  Press(point);
  Rest(seconds);
  Release();
}

void Finger::Drag(Vector2 from, Vector2 to, double seconds) {
  Press(from);
  Move(to, seconds);
  Release();
}

bool Finger::Touch(std::string_view button, const std::function<bool()>& givesUp) {
  // The button has to be seen in two successive rounds with a frame between them. If it
  // disappears, `before` becomes empty and the wait starts again.
  for (std::optional<Vector2> before; !givesUp(); frame_()) {
    SceneObject* found = FindReachable(button);
    std::optional<Vector2> point = found ? PointOf(*found) : std::nullopt;
    // Some buttons never stop moving a little. Less than a pixel per frame counts as standing still.
    if (point && before && Distance(*point, *before) < 1) {
      Tap(*point);
      return true;
    }
    before = point;
  }
  return false;
}

std::optional<Vector2> Finger::PointOf(const SceneObject& object) {
  WidgetWorld::The().Update();
  auto* collider = object.GetComponent<ColliderBase>();
  Vector3 middle = collider ? collider->WorldBounds().center : object.Position();
  // Each interface has its own camera. The interfaces lie so far apart that only one camera sees the object.
  Rect screen{0, 0, static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
  for (EventCamera* one : EventCamera::All()) {
    // The shift binds tighter than &, so this tests the bit of the object's layer: layer 3 needs
    // the bit of value 8.
    if (!(one->Camera()->layerMask >> object.Layer() & 1)) continue;
    Vector2 point = one->Camera()->WorldToScreen(middle).XY();
    if (screen.Contains(point)) return point;
  }
  return std::nullopt;
}

std::vector<SceneObject*> Finger::FindAll(std::string_view name) {
  // "Shop/Ok" gives start 5, so objects named "Ok" are collected and those not below a "Shop" are
  // removed.
  std::size_t start = name.rfind('/') + 1;
  auto found = Scenes::FindAll([&](const SceneObject& object) { return object.Name() == name.substr(start); });
  if (start > 0) std::erase_if(found, [&](SceneObject* one) { return !LiesBelow(*one, name.substr(0, start - 1)); });
  return found;
}

SceneObject* Finger::FindReachable(std::string_view name) {
  for (SceneObject* object : FindAll(name)) {
    if (IsReachable(*object)) return object;
  }
  return nullptr;
}

std::string Finger::WhyUnreachable(std::string_view name) {
  std::vector<SceneObject*> found = FindAll(name);
  if (found.empty()) return fmt::format("it is not there. What is: {}", fmt::join(NamesOfReachable(), ", "));
  // The order of the checks matters: a button that can be reached now can have kept Touch()
  // waiting only by moving or by having been unreachable before.
  if (FindReachable(name)) return "it does not stand still";
  std::optional<Vector2> point = PointOf(*found.front());
  if (!point) return "it is off the screen";
  // The first match is known to be unreachable here, so whatever is met at its middle is another
  // object.
  SceneObject* met = InterfaceInput::ObjectAt(*point);
  return met ? fmt::format("\"{}\" is in the way", met->Name()) : "it takes no touch";
}

}  // namespace engine
