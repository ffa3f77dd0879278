/*
 * Steers the CameraController on the same object with the keyboard and the mouse wheel. The arrow
 * keys pan the point that the camera looks at, but while Shift is held, left and right turn the
 * camera instead. Steps are scaled by the frame time, so that speed does not depend on the frame
 * rate.
 */
#include "game/characters/camera/PsudoCameraInput.h"

#include "engine/platform/device/Input.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/camera/CameraController.h"

using engine::Input::IsHeld;
using engine::Input::Key;

static const engine::Declares<PsudoCameraInput> declaredPsudoCameraInput("PsudoCameraInput");

void PsudoCameraInput::Awake() { controller = GetComponent<CameraController>(); }

void PsudoCameraInput::Update() {
  constexpr float kZoomPerSecond = 3;
  if (!controller) return;
  float deltaTime = engine::Clock::DeltaTime();
  IsHeld(Key::Shift) ? Turn(deltaTime) : Pan(deltaTime);
  if (float wheel = engine::Input::Wheel(); wheel != 0) {
    float& rate = controller->currentSetting.zoomRate.value;
    // Keeps the rate from 1 to 2: at 1.9, a wheel value of 5 in a frame of 0.02 seconds adds 0.3,
    // and the result is cut to 2.
    rate = engine::Clamp(rate + wheel * deltaTime * kZoomPerSecond, 1, 2);
  }
}

void PsudoCameraInput::Turn(float deltaTime) {
  constexpr float kDegreesPerSecond = 50;
  if (IsHeld(Key::Left)) controller->currentSetting.yaw.value += kDegreesPerSecond * deltaTime;
  if (IsHeld(Key::Right)) controller->currentSetting.yaw.value -= kDegreesPerSecond * deltaTime;
}

void PsudoCameraInput::Pan(float deltaTime) {
  constexpr float kCellsPerSecond = 30;
  const auto& eye = controller->cameraTransform;
  if (!eye) return;
  const std::pair<Key, engine::Vector3> ways[] = {
      {Key::Left, -eye->Right()}, {Key::Right, eye->Right()}, {Key::Up, eye->Forward()}, {Key::Down, -eye->Forward()}};
  for (auto& [key, way] : ways) {
    if (!IsHeld(key)) continue;
    // Dropping y keeps the pan level. The rest is not normalised, so a camera tilted 60 degrees
    // down moves forward at half speed, 15 a second.
    controller->SetLookAtTarget(controller->GetLookAtPos() +
                                engine::Vector3(way.x, 0, way.z) * (kCellsPerSecond * deltaTime));
  }
}
