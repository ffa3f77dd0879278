/*
 * Turns the state of fingers, mouse and keys into the few gestures that the town knows. InputTouch
 * remembers the last distance and angle of two fingers and reports the change since the frame
 * before, so its functions have to be asked every frame. InputMouse asks an InputTouch first where
 * a touch screen could have an answer, and then looks at the wheel, the arrow keys or the second
 * button.
 */
#include "game/characters/input/InputDevices.h"

#include "engine/math/Numbers.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/ui/framework/UIManager.h"

#include <algorithm>
#include <utility>

namespace Input = engine::Input;
using engine::Vector2;
using engine::Vector3;

namespace {

InputBase::Pointer PointerAt(const engine::Camera& camera, Vector2 position) {
  return {camera.ScreenRay(position), Vector3(position)};
}

std::optional<InputBase::Pointer> PointerIf(bool condition, const engine::Camera& camera) {
  if (!condition) return {};
  return PointerAt(camera, Input::TouchPosition());
}

bool IsFilmRunning() { return UIManager::Instance().IsCinematicMode(); }

// Returns nullptr if there is only one finger. A finger that was lifted and comes back within the frame counts as the
// same one.
const Input::Touch* SecondFinger() {
  const auto& touches = Input::Touches();
  // With no touches the search ends before front() is used.
  auto second = std::ranges::find_if(touches, [&](auto& touch) { return touch.finger != touches.front().finger; });
  return second == touches.end() ? nullptr : &*second;
}
bool AreTwoFingersDown() { return SecondFinger(); }

// Returns where the finger was lifted. At the end of a slow frame the mouse may be elsewhere, or the next tap may have
// begun.
Vector2 LiftedAt() { return Input::Touches().empty() ? Input::TouchPosition() : Input::Touches().front().position; }

bool IsOnScreen(Vector2 position) {
  return position.x >= 0 && position.x < static_cast<float>(engine::Screen::Width()) && position.y >= 0 &&
         position.y < static_cast<float>(engine::Screen::Height());
}

}  // namespace

std::optional<InputBase::Pointer> InputTouch::TouchInputRay(const engine::Camera& camera) {
  return PointerIf(!IsFilmRunning() && Input::IsButtonHeld(0), camera);
}

std::optional<InputBase::Pointer> InputTouch::TouchBegin(const engine::Camera& camera) {
  if (IsFilmRunning()) return {};
  if (!Input::IsButtonPressed(0)) {
    // The mark of a pinch stays until all fingers are up or a new single press begins, so the
    // finger that is left cannot drag.
    if (Input::Touches().empty()) multiTouchAction = false;
    return {};
  }
  if (AreTwoFingersDown()) return {};
  multiTouchAction = false;
  // Remembered for TouchEnd(), in case the finger leaves the screen.
  lastPos = Input::TouchPosition();
  return PointerAt(camera, lastPos);
}

std::optional<InputBase::Pointer> InputTouch::TouchMove(const engine::Camera& camera) {
  if (IsFilmRunning() || !Input::IsButtonHeld(0) || AreTwoFingersDown() || multiTouchAction) return {};
  lastPos = Input::TouchPosition();
  return PointerAt(camera, lastPos);
}

std::optional<InputBase::Pointer> InputTouch::TouchEnd(const engine::Camera& camera) {
  if (IsFilmRunning() || !Input::IsButtonReleased(0) || AreTwoFingersDown()) return {};
  // A finger that is lifted outside the screen ends at the last position known from TouchBegin()
  // or TouchMove().
  return PointerAt(camera, IsOnScreen(LiftedAt()) ? LiftedAt() : lastPos);
}

std::optional<float> InputTouch::TouchZoom() {
  if (IsFilmRunning()) return {};
  if (!AreTwoFingersDown()) {
    // 0 means that there is no earlier distance, so the next pinch does not continue from the end
    // of this one.
    zoomDistance = 0;
    return {};
  }
  multiTouchAction = true;
  float distance = Distance(Input::Touches()[0].position, SecondFinger()->position);
  float before = std::exchange(zoomDistance, distance);
  // Fingers that spread from 200 to 250 pixels give 0.8, which zooms in. The first frame of a
  // pinch gives 1, which changes nothing but still reports a gesture.
  return before > 0 && distance > 0 ? before / distance : 1;
}

std::optional<float> InputTouch::TouchRotate() {
  // Fingers that are nearly level, or nearly above each other, do not turn the camera.
  constexpr int kDeadPixels = 14;
  if (IsFilmRunning()) return {};
  if (!AreTwoFingersDown()) {
    lastAngle = 0;
    return {};
  }
  Vector2 first = Input::Touches()[0].position, second = SecondFinger()->position;
  int dx = static_cast<int>(first.x) - static_cast<int>(second.x);
  int dy = static_cast<int>(first.y) - static_cast<int>(second.y);
  // Leaves lastAngle as it is, so the next angle outside this zone is compared with the last one
  // before it.
  if (std::abs(dx) <= kDeadPixels || std::abs(dy) <= kDeadPixels) return {};
  float angle = std::atan2(static_cast<float>(dy), static_cast<float>(-dx)) * engine::kDegrees;
  // 0 can stand for "no angle yet", because the dead zone keeps dy away from 0 and so no real
  // angle is 0.
  float before = std::exchange(lastAngle, angle);
  // The angle jumps from 180 to -180 degrees. A room limits the camera's yaw, which would then end at the wrong limit.
  return before == 0 ? 0 : engine::DeltaAngle(angle, before);
}

std::optional<InputBase::TwoFingers> InputTouch::TouchTwo() {
  using Phase = Input::Touch::Phase;
  const auto& touches = Input::Touches();
  if (IsFilmRunning() || touches.empty()) return {};
  TwoFingers fingers;
  fingers.pos0 = Vector3(touches[0].position);
  if (touches.size() > 1) fingers.pos1 = Vector3(touches[1].position);
  for (const Input::Touch& touch : touches) {
    if (touch.finger > 1) continue;
    bool isFirst = touch.finger == 0;
    if (touch.phase == Phase::Began) (isFirst ? fingers.begin0 : fingers.begin1) = true;
    // A cancelled touch counts as lifted, or a listener would wait for its end.
    if (touch.phase == Phase::Ended || touch.phase == Phase::Cancelled) (isFirst ? fingers.end0 : fingers.end1) = true;
  }
  return fingers;
}

std::optional<InputBase::Pointer> InputMouse::TouchInputRay(const engine::Camera& camera) {
  return PointerIf(Input::IsButtonHeld(0), camera);
}

std::optional<InputBase::Pointer> InputMouse::TouchBegin(const engine::Camera& camera) {
  return fingers.TouchBegin(camera);
}

std::optional<InputBase::Pointer> InputMouse::TouchMove(const engine::Camera& camera) {
  return fingers.TouchMove(camera);
}

std::optional<InputBase::Pointer> InputMouse::TouchEnd(const engine::Camera& camera) {
  if (!Input::IsButtonReleased(0) || AreTwoFingersDown()) return {};
  // Takes the position as it is, even outside the window, where InputTouch would use the last one.
  return PointerAt(camera, LiftedAt());
}

std::optional<float> InputMouse::TouchZoom() {
  constexpr float kStep = 0.9f;
  // Two fingers on a touch screen come before the wheel.
  if (auto pinch = fingers.TouchZoom()) return pinch;
  engine::SceneObject* under = engine::InterfaceInput::Hovered();
  // Over a scroll view the wheel belongs to the list and does not zoom the town.
  if (Input::Wheel() == 0 || (under && under->GetComponent<engine::DragScrollView>())) return {};
  // The two factors cancel each other, so one step in and one step out lead back to the same zoom.
  return Input::Wheel() > 0 ? kStep : 1 / kStep;
}

std::optional<float> InputMouse::TouchRotate() {
  constexpr float kDegreesPerSecond = 60;
  if (auto twist = fingers.TouchRotate()) return twist;
  if (Input::IsTyping()) return {};  // the arrow keys move the text cursor
  // Scaled by the frame time, so the speed does not depend on the frame rate: a frame of 0.05
  // seconds turns 3 degrees.
  if (Input::IsHeld(Input::Key::Right)) return kDegreesPerSecond * engine::Clock::DeltaTime();
  if (Input::IsHeld(Input::Key::Left)) return -kDegreesPerSecond * engine::Clock::DeltaTime();
  return {};
}

std::optional<InputBase::TwoFingers> InputMouse::TouchTwo() {
  if (!Input::Touches().empty()) return fingers.TouchTwo();  // the left mouse button also counts as a finger
  if (!Input::IsButtonReleased(1)) return {};
  // Releasing the second button is reported as lifting the second finger, without a position.
  return TwoFingers{.end1 = true};
}
