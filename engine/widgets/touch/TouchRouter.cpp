/*
 * Once per frame, turns the touches, mouse, wheel and typed keys that Input reports into messages
 * to scene objects. Process() keeps a Finger for every touch in fingers_ and takes it through
 * Begin(), Move() or Rest(), and End(); then FollowMouse() serves the pointer and TakeKeys() the
 * selected object. ObjectAt() decides what lies under a point: it asks the event cameras in turn,
 * and Highest ranks the colliders that the camera's ray meets. A receiver may call back into
 * Select() or DragInstead() or destroy objects, so state is held in Refs and read again after a
 * message.
 */
#include "engine/widgets/touch/TouchRouter.h"

#include "engine/math/Ray.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collider2D.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Physics2D.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/touch/EventCamera.h"

#include <algorithm>
#include <optional>
#include <tuple>
#include <utility>

namespace engine {
namespace {

// How high an object lies in the interface. The highest object gets the touch.
using Height = std::tuple<int, int, std::size_t, int>;

int DepthOf(const SceneObject& object) {
  if (auto* widget = object.GetComponent<Widget>(); widget && widget->IsEnabled()) return widget->depth;
  // A button without a widget of its own is as high as the highest widget inside it.
  auto pictures = object.GetComponentsInChildren<Widget>();
  // The projection compares widgets by depth. With no widget at all the result is end(), and the
  // object counts as depth 0.
  auto highest = std::ranges::max_element(pictures, {}, [](const Widget* picture) { return *picture->depth; });
  return highest == pictures.end() ? 0 : (*highest)->depth;
}

// Returns an empty optional if the object cannot be seen at this point.
std::optional<Height> HeightOf(const SceneObject& object, const Vector3& point) {
  const Panel* panel = Panel::Of(object);
  // An object outside every panel is never filtered by visibility. The -1 in first place puts it
  // below any panel whose renderQueue is 0 or more.
  if (!panel) return Height{-1, 0, 0, DepthOf(object)};
  constexpr float kInvisible = 0.001f;
  if (panel->FinalAlpha() < kInvisible || !panel->Shows(point)) return {};
  auto panels = Panel::All();
  // Tuples compare from left to right, so the place in Panel::All() separates panels of equal
  // queue and depth before any widget depth counts. {3000, 5, 2, 1} lies above {3000, 5, 1, 99},
  // and widgets of two panels never interleave.
  auto place = static_cast<std::size_t>(std::ranges::find(panels, panel) - panels.begin());
  return Height{panel->renderQueue, panel->depth, place, DepthOf(object)};
}

// Finds the highest of the objects that a finger meets. Among equally high ones the last one wins.
class Highest {
 public:
  void Offer(SceneObject* object, const Vector3& point) {
    auto height = HeightOf(*object, point);
    // Only a strictly lower object is turned away, so an equally high one replaces the one before
    // it. ObjectThrough() builds its order of offers on this.
    if (!height || (found && *height < height_)) return;
    height_ = *height;
    found = object;
    this->point = point;
  }
  SceneObject* found = nullptr;
  Vector3 point;

 private:
  // Has a meaning only once `found` is set.
  Height height_;
};

}  // namespace

TouchRouter& TouchRouter::The() {
  // Allocated and never deleted, so the callbacks that the constructor registers can still reach
  // the router while static objects are being destroyed.
  static auto& router = *new TouchRouter;
  return router;
}

// The router is created when it is first needed. The window, if there is one, is open by then, so its events arrive
// before Process() runs.
TouchRouter::TouchRouter() {
  // The callbacks go through The(), which is still initialising its static here, so they may run
  // only after the constructor has returned.
  Scenes::AddToFrame(Scenes::Phase::Input, [] { The().Process(); });
  Scenes::AddToReset([] { The().Clear(); });
}

// Drops everything without sending a release, a deselection or the end of a hover to the objects
// concerned.
void TouchRouter::Clear() {
  fingers_.clear();
  selected_ = hovered_ = clicked_ = nullptr;
  // Starting from the present position keeps the first frame after a reset from counting as a
  // mouse movement.
  mouse_ = Input::TouchPosition();
}

const InterfaceTouch* TouchRouter::Find(int finger) const {
  auto found = fingers_.find(finger);
  // A std::map leaves its entries where they are when others come and go, so the pointer holds
  // until this finger is erased.
  return found == fingers_.end() ? nullptr : &found->second;
}

bool TouchRouter::IsPressed(const SceneObject& object) const {
  return std::ranges::any_of(fingers_, [&](auto& finger) { return finger.second.pressed == &object; });
}

void TouchRouter::Notify(const Ref<SceneObject>& object, std::string_view notice, const std::any& argument,
                         const Finger* finger) {
  if (!object) return;
  // Messages nest, for example when OnPress calls Select(). The earlier finger is put back
  // afterwards, so the outer receiver still finds its own in Current().
  const InterfaceTouch* before = std::exchange(current_, finger);
  object->SendMessage(notice, argument);
  current_ = before;
}

void TouchRouter::Process() {
  touches_ = Input::Touches();
  for (auto& [number, finger] : fingers_) finger.isSeen = false;
  for (const Input::Touch& touch : touches_) {
    using enum Input::Touch::Phase;
    bool isOver = touch.phase == Ended || touch.phase == Cancelled;
    // A finger that is new here may already have ended. It then goes through Begin() and End() in
    // the same frame, so a very short tap still clicks.
    auto [place, isNew] = fingers_.try_emplace(touch.finger);
    Finger& finger = place->second;
    finger.isSeen = true;
    if (isNew) {
      finger.finger = touch.finger;
      // A touch that is cancelled before it was ever seen presses nothing, so its End() has no
      // object to notify.
      if (touch.phase != Cancelled) Begin(finger, touch.position);
    } else if (touch.position != finger.position) {
      // Runs for the last report of a finger, too, so a drag gets its final movement before End().
      Move(finger, touch.position);
    } else if (!isOver) {
      Rest(finger);
    }
    if (isOver) End(finger, touch.phase == Cancelled);
    // Erased only after End(), because Current() points at this entry during the closing messages.
    if (isOver) fingers_.erase(touch.finger);
  }
  // A finger that the input no longer reports has been lifted, too.
  for (auto next = fingers_.begin(); next != fingers_.end();) {
    // Ends as cancelled: the pressed object gets its release, but no click or drop follows.
    if (!next->second.isSeen) End(next->second, true);
    next = next->second.isSeen ? std::next(next) : fingers_.erase(next);
  }
  FollowMouse();
  TakeKeys();
}

void TouchRouter::Begin(Finger& finger, Vector2 position) {
  finger.position = lastPosition_ = position;
  finger.since = Clock::RealTime();
  finger.over = ObjectAt(position);
  SceneObject* object = finger.over.Get();
  // A refused finger stays in fingers_ with nothing pressed. It then causes no click, tooltip or
  // drag, unless DragInstead() gives it an object.
  if (object && !Input::MayDeliver(*object, true)) return;
  finger.pressed = finger.dragged = finger.over;
  Notify(finger.pressed, "OnPress", true, &finger);
  // Read again after OnPress, which may have destroyed the object or called DragInstead(). A press
  // on nothing passes nullptr and so clears the selection.
  Select(finger.pressed.Get());
}

void TouchRouter::Move(Finger& finger, Vector2 position) {
  finger.step = position - finger.position;
  // The sum is the distance from the starting point, not the length of the path. A finger that
  // wanders and comes back does not reach the threshold that way.
  finger.total += finger.step;
  finger.position = lastPosition_ = position;
  Ref<SceneObject> before = std::exchange(finger.over, ObjectAt(position));

  // On a screen 1440 pixels high the threshold is 15 * 1440 / 720 = 30 pixels.
  float threshold = InterfaceInput::kDragThreshold * static_cast<float>(Screen::Height()) / 720;
  if (!finger.isDragging) {
    if (finger.total.Length() < threshold || !finger.dragged) return;
    finger.isDragging = true;
    Notify(finger.dragged, "OnDragStart", {}, &finger);
    // Sent to the object under the finger before this step. If the step also left that object, the
    // comparison below sends it the matching OnDragOut.
    Notify(before, "OnDragOver", finger.dragged, &finger);
  }
  if (before != finger.over) {
    Notify(before, "OnDragOut", finger.dragged, &finger);
    Notify(finger.over, "OnDragOver", finger.dragged, &finger);
  }
  const Ref<SceneObject> dragged = finger.dragged;
  Notify(dragged, "OnDrag", finger.step, &finger);
  // If OnDrag made the finger drag another object, that object gets the movement as well, because the finger may be
  // lifted in the same frame.
  if (finger.dragged != dragged) Notify(finger.dragged, "OnDrag", finger.step, &finger);
}

void TouchRouter::Rest(Finger& finger) {
  finger.step = {};
  if (finger.hasTooltip || finger.isDragging || !finger.pressed) return;
  // Counted from the press. Movements below the drag threshold do not restart the delay.
  if (Clock::RealTime() - finger.since < InterfaceInput::kTooltipDelay) return;
  // Limits the tooltip to one per press and tells End() that OnTooltip(false) is due.
  finger.hasTooltip = true;
  Notify(finger.pressed, "OnTooltip", true, &finger);
}

void TouchRouter::End(Finger& finger, bool isCancelled) {
  finger.step = {};
  finger.isCancelled = isCancelled;
  lastPosition_ = finger.position;
  if (finger.hasTooltip) Notify(finger.pressed, "OnTooltip", false, &finger);
  // Looked up again because the interface may have changed under a resting finger. A cancelled
  // finger is over nothing, which ends the method after the release.
  finger.over = isCancelled ? nullptr : ObjectAt(finger.position);
  if (finger.isDragging) {
    Notify(finger.over, "OnDragOut", finger.dragged, &finger);
    Notify(finger.dragged, "OnDragEnd", {}, &finger);
  }
  // The pressed object always gets its release. The filter can only prevent the click.
  SceneObject* pressed = finger.pressed.Get();
  // Asked before the release is sent, because OnPress(false) may destroy the object behind the raw
  // pointer.
  bool mayClick = pressed && Input::MayDeliver(*pressed, false);
  Notify(finger.pressed, "OnPress", false, &finger);
  if (!finger.over) return;
  if (finger.isDragging) {
    if (finger.over != finger.dragged) Notify(finger.over, "OnDrop", finger.dragged, &finger);
  } else if (finger.over == finger.pressed && mayClick) {
    // Measures from the lifting of the first click to the coming down of the second. Lifted at
    // 10.00 and pressed again at 10.30 gives 0.30, below 0.35, however long the second press
    // lasts.
    bool isSecond = clicked_ == finger.pressed && finger.since - clickedAt_ < InterfaceInput::kDoubleClick;
    Notify(finger.pressed, "OnClick", {}, &finger);
    if (isSecond) Notify(finger.pressed, "OnDoubleClick", {}, &finger);
    // Forgetting the object after a double click makes a third quick click start a new pair.
    clicked_ = isSecond ? nullptr : finger.pressed;
    clickedAt_ = Clock::RealTime();
  }
}

void TouchRouter::DragInstead(int finger, SceneObject* object) {
  auto found = fingers_.find(finger);
  if (found == fingers_.end()) return;
  Finger& touch = found->second;
  // Cleared before the message, so End() finds no pressed object and sends neither a second
  // release nor a click.
  Ref<SceneObject> pressed = std::exchange(touch.pressed, nullptr);
  touch.dragged = object;
  // Set directly, so the new object gets OnDrag and OnDragEnd without a threshold or an
  // OnDragStart.
  touch.isDragging = true;
  Notify(pressed, "OnPress", false, &touch);
}

void TouchRouter::Select(SceneObject* object) {
  if (selected_ == object) return;
  Ref<SceneObject> now = object;
  // selected_ is already empty during the message, so a nested Select() starts from a clean state.
  // `now` is a Ref and turns empty if the message destroys the object that was to be selected.
  Notify(std::exchange(selected_, nullptr), "OnSelect", false);
  // The object that was deselected may have selected another one in OnSelect.
  if (selected_ || !now) return;
  selected_ = now;
  Notify(now, "OnSelect", true);
}

void TouchRouter::FollowMouse() {
  Vector2 position = Input::TouchPosition();
  // Updated even while fingers are down, so that their movement is not taken for a mouse movement
  // once they are lifted.
  bool hasMoved = std::exchange(mouse_, position) != position;
  float wheel = Input::Wheel();
  // touches_ still holds a finger that was lifted in this frame, which puts off hovering to a
  // later one. Turning the wheel looks up the object even if the mouse rests.
  if (!fingers_.empty() || !touches_.empty() || (!hasMoved && wheel == 0)) return;
  lastPosition_ = position;
  SceneObject* object = ObjectAt(position);
  if (hovered_ != object) {
    Ref<SceneObject> now = object;
    // hovered_ holds the new object before either message goes out, so Hovered() gives the same
    // answer in both.
    Notify(std::exchange(hovered_, now), "OnHover", false);
    Notify(now, "OnHover", true);
  }
  if (wheel != 0) Notify(hovered_, "OnScroll", wheel);
}

void TouchRouter::TakeKeys() {
  if (!selected_) return;
  if (!selected_->IsActive()) return Select(nullptr);
  for (int number = 0; number <= static_cast<int>(Input::Key::X); number++) {
    auto key = static_cast<Input::Key>(number);
    if (!Input::IsTyped(key)) continue;
    if (std::ranges::none_of(EventCamera::All(), &EventCamera::useKeyboard)) return;
    Notify(selected_, "OnKey", number);
    // Tests selected_ again because OnKey may have deselected or destroyed the object.
    if (key != Input::Key::Return || !Input::IsPressed(key) || !selected_) continue;
    // In some input fields the return key begins a new line instead.
    auto* field = selected_->GetComponent<InputField>();
    if (!field || field->onReturnKey == InputField::ReturnKey::Submit) Notify(selected_, "OnSubmit");
  }
}

// -- The object under a finger.

SceneObject* TouchRouter::ObjectAt(Vector2 screen) {
  // The camera's viewport is compared in fractions of the screen: (640, 180) on 1280x720 becomes
  // (0.5, 0.25).
  Vector2 view{screen.x / static_cast<float>(Screen::Width()), screen.y / static_cast<float>(Screen::Height())};
  for (EventCamera* one : EventCamera::All()) {
    const Camera& camera = *one->Camera();
    // A camera that renders into a target is passed over. The first camera that finds an object
    // decides, even if a later one would find a higher widget.
    if ((!one->useMouse && !one->useTouch) || camera.target || !camera.viewport.Contains(view)) continue;
    SceneObject* object = ObjectThrough(camera, screen);
    if (!object) continue;
    // Changes only on a hit, as lastHit_ does. Calls from outside through
    // InterfaceInput::ObjectAt() change both as well.
    latestCamera_ = one;
    return object;
  }
  return nullptr;
}

SceneObject* TouchRouter::ObjectThrough(const Camera& camera, Vector2 screen) {
  int layers = static_cast<int>(camera.layerMask);
  Highest highest;
  auto hits = Physics::RaycastAll(camera.ScreenRay(screen), camera.farClip - camera.nearClip, layers);
  // The nearest hit is offered last, so that it wins among equally high objects.
  for (auto hit = hits.rbegin(); hit != hits.rend(); ++hit) highest.Offer(hit->collider->object, hit->point);
  // Flat colliders are tried only if the ray met no acceptable solid one, and only for
  // orthographic cameras, where x and y are the same at every depth.
  if (!highest.found && camera.isOrthographic) {
    Vector3 point = camera.ScreenToWorld({screen.x, screen.y, camera.nearClip});
    for (Collider2D* collider : Physics2D::OverlapCircle(point.XY(), 0, layers)) highest.Offer(collider->object, point);
  }
  if (highest.found) lastHit_ = highest.point;
  return highest.found;
}

// -- The functions of InterfaceInput.h.

namespace InterfaceInput {

// The first call of any of these functions creates the router through The().
const InterfaceTouch* Current() { return TouchRouter::The().Current(); }
const InterfaceTouch* Find(int finger) { return TouchRouter::The().Find(finger); }
void DragInstead(int finger, SceneObject* object) { TouchRouter::The().DragInstead(finger, object); }
Vector2 LastPosition() { return TouchRouter::The().LastPosition(); }
Vector3 LastHitPoint() { return TouchRouter::The().LastHitPoint(); }
SceneObject* Selected() { return TouchRouter::The().Selected(); }
void Select(SceneObject* object) { TouchRouter::The().Select(object); }
SceneObject* Hovered() { return TouchRouter::The().Hovered(); }
bool IsPressed(const SceneObject& object) { return TouchRouter::The().IsPressed(object); }
SceneObject* ObjectAt(Vector2 screen) { return TouchRouter::The().ObjectAt(screen); }

}  // namespace InterfaceInput
}  // namespace engine
