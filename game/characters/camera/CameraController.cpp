/*
 * Turns the live setting into camera movement. In each frame Update() advances a running blend,
 * then UpdateCamera() works out a target eye and aim, moves the current ones part of the way there
 * and passes them to the scene objects. Setters change only the live setting and the look-at
 * fields, so their effect shows with the next update or flush. The camera looks at one source at a
 * time: an object, a point, or a point whose height settles on the ground.
 */
#include "game/characters/camera/CameraController.h"

#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/PhysicalObject.h"

#include <algorithm>
#include <utility>

using engine::Clamp;
using engine::Clamp01;
using engine::Quaternion;
using engine::Vector3;

namespace {

const engine::Declares<CameraController> declaredCameraController("CameraController", [](auto& d) {
  d.Field("targetCamera", &CameraController::targetCamera);
  d.Field("cameraTransform", &CameraController::cameraTransform);
  d.Field("audioListenerTransform", &CameraController::audioListenerTransform);
  d.Field("playerCameraEnabled", &CameraController::playerCameraEnabled);
  d.Field("currentSetting", &CameraController::currentSetting);
  d.Field("presets", &CameraController::presets);
  d.Field("updateNow", &CameraController::updateNow);
  d.Field("zoomMoveSpeed", &CameraController::zoomMoveSpeed);
});

// Degrees. While the camera has further than this to turn, it is slower, and the player cannot turn it.
constexpr float kLongTurn = 45;
constexpr float kPortraitWidening = 1.5f;

// Compares squares, so points less than 0.00001 apart count as one. Such a pair gives no direction
// to look in.
bool Coincide(const Vector3& a, const Vector3& b) { return (a - b).SquareLength() < 1e-10f; }

// The rate is usually between 1 and 2, so subtracting 1 gives the share of the range. For a range
// from 10 to 20, rate 1.25 gives 12.5.
float AtZoom(const CameraOptionMinMax& range, float zoomRate) {
  return engine::Lerp(range.min, range.max, zoomRate - 1);
}

// With min 30 and max 50, rate 1.5 gives 45, but rate 2 gives 50 instead of 60.
float FieldOfView(const CameraOptionMinMax& range, float zoomRate) { return std::min(zoomRate * range.min, range.max); }

// A square screen counts as portrait.
float Widening() { return engine::Screen::Width() <= engine::Screen::Height() ? kPortraitWidening : 1; }

// The remainder keeps its sign, so -370 becomes -10 and not 350. The limits are compared with that
// value.
float LimitAngle(float angle, const CameraOptionMinMax& range) {
  angle = std::fmod(angle, 360.0f);
  return range.enable && range.min != range.max ? Clamp(angle, range.min, range.max) : angle;
}

// Whether the preset shows a face or a figure up close. Large particles in front of it then fade.
bool IsCloseUp(E_CAMERA_STATE preset) {
  using enum E_CAMERA_STATE;
  return preset == Talk || preset == Emotion || preset == MyCostume || preset == TryOn;
}

}  // namespace

// Seeds the remembered outdoor values, which are used until the player turns or zooms. Without the
// preset or its default flags, they keep their initial values.
void CameraController::Start() {
  auto first = GetCameraSetting(E_CAMERA_STATE::OutdoorInit);
  if (!first) return;
  if (first->defaultYaw) currentOutdoorYaw = first->yaw.value;
  if (first->defaultZoomRate) currentOutdoorZoomRate = first->zoomRate.value;
}

void CameraController::Update() {
  // The flag is cleared as it is read, so each request applies the preset once.
  if (std::exchange(updateNow, false) && currentPreset != E_CAMERA_STATE::None) ApplyPreset(currentPreset);
  if (nextSetting) {
    blendTime += engine::Clock::DeltaTime() * blendSpeed;
    if (BlendPreset(*nextSetting, nullptr, blendTime)) nextSetting.reset();
  }
  UpdateCamera(engine::Clock::DeltaTime());
}

// Limits the rate to the preset's range, or to 1 to 2 if it has none. The rate is remembered only
// while the preset sets none of its own, so that a fixed rate does not replace the player's
// choice. CalcZoomRate() moves the shown rate there.
float CameraController::SetZoomRate(float rate) {
  const CameraOptionMinMax& range = currentSetting.zoomRange;
  rate = range.enable ? Clamp(rate, range.min, range.max) : Clamp(rate, 1, 2);
  currentSetting.zoomRate.value = rate;
  if (!currentSetting.zoomRate.enable) RememberedZoomRate() = rate;
  return rate;
}

void CameraController::SetYaw(float angle) {
  currentSetting.yaw.value = LimitAngle(angle, currentSetting.yawRange);
  if (!currentSetting.yaw.enable) RememberedYaw() = currentSetting.yaw.value;
}

void CameraController::SetXaw(float angle) { currentSetting.xaw.value = LimitAngle(angle, currentSetting.xawRange); }

// The PhysicalObject is looked up once here, because GetLookAtPos() needs it in every frame. With
// null, lookAtPos takes over.
void CameraController::SetLookAtTarget(engine::SceneObject* target) {
  lookAtTarget = target;
  lookAtPhysical = target ? target->GetComponent<PhysicalObject>() : nullptr;
  lookAtGround = false;
}

void CameraController::LookAtPoint(const Vector3& pos) {
  lookAtPos = pos;
  SetLookAtTarget(nullptr);
}

// Only this overload checks for a film. SetLookAtGround() and the overload for objects take effect
// during one, too.
void CameraController::SetLookAtTarget(const Vector3& pos, bool isNftLand) {
  if (!UIManager::Instance().IsCinematicMode()) LookAtPoint(isNftLand ? pos : ClampLookAtPos(pos));
}

void CameraController::SetLookAtGround(const Vector3& pos) {
  LookAtPoint(ClampLookAtPos(pos));
  // Must come after LookAtPoint(), which clears the flag. The height is measured below the limited
  // point and is never under 0.
  lookAtGround = true;
  lookAtGroundHeight = std::max(0.0f, MathFunctions::GetRaycastHeightByPhysicPos(lookAtPos, LayerDef::maskForGround));
}

// The place is read before the target is dropped. It is not limited, so the camera does not jump
// if the target stood outside the limits.
void CameraController::ReleaseLookAtTarget() { LookAtPoint(GetLookAtPos()); }

// Prefers the physical object's own look-at point, then the object's position. If the target is
// inactive, the last stored point is used, which setting a target does not change.
Vector3 CameraController::GetLookAtPos() const {
  if (lookAtPhysical && lookAtPhysical->object->IsActive()) return lookAtPhysical->GetCameraLookAtPosition();
  return GOHelper::IsActive(lookAtTarget.Get()) ? lookAtTarget->Position() : lookAtPos;
}

Vector3 CameraController::ClampLookAtPos(Vector3 pos) const {
  const CameraOptionMinMax &x = currentSetting.rangeX, &z = currentSetting.rangeY;
  if (!x.enable || !z.enable) return pos;
  return {Clamp(pos.x, x.min, x.max), pos.y, Clamp(pos.z, z.min, z.max)};
}

void CameraController::UnboostSpeed() {
  if (!std::exchange(boostSpeed, false)) return;
  if (lookAtTarget) return;  // since the drag, the camera was told to follow something
  currentSpeed = prevTranslationSpeed;
  AddLookAtMomentum(prevTranslationDirection * (prevTranslationSpeed * 2));
}

void CameraController::UpdateCamera(float deltaTime) {
  // Height and zoom rate come first, because UpdateTarget() uses both.
  UpdateLookAtHeight(deltaTime);
  CalcZoomRate(deltaTime);
  UpdateTarget();
  // Follow() turns the line from aim to eye, so it needs the two to be apart.
  if (Coincide(currentPosition, currentLookAt)) return FlushCamera();
  // A frame of 0.016 seconds gives 0.16. The lower limit matters when deltaTime is 0, as in
  // DisableCamera(), because Follow() divides by this factor.
  Follow(Clamp(deltaTime * 10, 0.0001f, 1.5f));
  PlaceCamera();
  if (audioListenerTransform) {
    if (audioListenerTransform->Position() != currentLookAt) audioListenerTransform->SetPosition(currentLookAt);
    // Sounds from the left of the picture are heard on the left.
    if (targetCamera) audioListenerTransform->SetRotation(targetCamera->object->Rotation());
  }
  bool isOn = !cameraDisabled && !currentSetting.turnOffCamera;
  if (targetCamera && targetCamera->IsEnabled() != isOn) targetCamera->SetEnabled(isOn);
}

void CameraController::UpdateLookAtHeight(float deltaTime) {
  if (lookAtGround) lookAtPos.y = engine::Lerp(lookAtPos.y, lookAtGroundHeight, deltaTime * 5);
}

void CameraController::CalcZoomRate(float deltaTime) {
  float step = zoomMoveSpeed * currentSetting.speed.value * deltaTime * 1.5f;
  currentZoomRate = engine::Lerp(currentZoomRate, currentSetting.zoomRate.value, step);
  if (targetCamera) targetCamera->fieldOfView = FieldOfView(currentSetting.fovRange, currentZoomRate) * Widening();
  onZoomRateChanged.Send(currentZoomRate);
}

CameraController::View CameraController::ViewOf(const Vector3& point, const CameraSetting& framing,
                                                float zoomRate) const {
  auto turn = Quaternion::FromAngles({framing.xaw.value, framing.yaw.value, 0});
  // The eye goes up by the height and back against the view. At yaw and pitch 0, with height 5 and
  // distance 10, it is 5 above the point and 10 behind it along z.
  View view{point + Vector3::Up() * AtZoom(framing.heightRange, zoomRate) -
                turn * Vector3::Forward() * AtZoom(framing.distanceRange, zoomRate),
            point + Vector3::Up() * framing.lookUp.value, FieldOfView(framing.fovRange, zoomRate) * Widening()};

  engine::Vector2 offset = framing.viewportOffset.value;
  if (offset.SquareLength() < 1e-10f || !targetCamera) return view;
  // Half the picture's height at the distance of the point.
  float halfAngle = FieldOfView(framing.fovRange, framing.zoomRate.value) / 2 / engine::kDegrees;
  float reach = Distance(view.eye, view.aim) * std::tan(halfAngle);
  // The camera moves against the offset: to the left, so that the point appears further right, and
  // up, so that it appears lower. Eye and aim move together, which keeps the direction and the
  // distance.
  Vector3 shift =
      Vector3::Up() * (offset.y * reach) - turn * Vector3::Right() * (offset.x * reach * targetCamera->Aspect());
  view.eye += shift;
  view.aim += shift;
  return view;
}

void CameraController::UpdateTarget() {
  View view = ViewOf(GetLookAtPos(), currentSetting, currentZoomRate);
  targetPosition = view.eye;
  targetLookAt = view.aim;
}

void CameraController::Follow(float frameFactor) {
  Vector3 arm = currentPosition - currentLookAt, targetArm = targetPosition - targetLookAt;
  float turnLeft = engine::Angle(arm, targetArm);
  // With 90 degrees left to turn, the camera moves at half speed. Up to 45 degrees, it is not
  // slowed.
  float slowdown = 1 / std::max(turnLeft / kLongTurn, 1.0f);
  ignoreRotateInput = slowdown < 1;

  float speed = currentSetting.speed.value;
  currentSpeed = boostSpeed ? engine::Lerp(currentSpeed, speed * 5, frameFactor * 3)
                            : engine::Lerp(currentSpeed, speed, frameFactor * 10);
  // The share of the remaining way that this frame covers. At speed 10 and factor 0.16 it is 0.16,
  // so the camera slows down as it arrives.
  float part = Clamp01(slowdown * frameFactor * currentSpeed / 10);

  Vector3 way = targetLookAt - currentLookAt;
  // Dividing by the factor makes the speed independent of the frame's length. UnboostSpeed() uses
  // it for the glide.
  prevTranslationSpeed = way.Length() * part / frameFactor;
  prevTranslationDirection = way.Normalized();
  currentLookAt += way * part;

  // Direction and length are blended separately, so the eye swings around the aim instead of
  // cutting straight across.
  Quaternion facing = Slerp(Quaternion::LookRotation(arm), Quaternion::LookRotation(targetArm), part);
  currentPosition = currentLookAt + facing * Vector3::Forward() * engine::Lerp(arm.Length(), targetArm.Length(), part);
  // PlaceCamera() runs later, so the transform still has its former position, and the distance is
  // this frame's movement.
  isIdle = turnLeft <= 1 && cameraTransform && (cameraTransform->Position() - currentPosition).SquareLength() < 0.5f;
}

void CameraController::PlaceCamera() {
  if (!cameraTransform) return;
  cameraTransform->SetPosition(currentPosition);
  if (!Coincide(currentPosition, currentLookAt)) cameraTransform->LookAt(currentLookAt);
  if (targetCamera) targetCamera->focus = IsCloseUp(currentPreset) ? Distance(currentPosition, currentLookAt) : 0;
}

void CameraController::FlushCamera() {
  constexpr float kForever = 10000;
  // The blend is completed first, because it changes the setting from which zoom and target are
  // worked out.
  if (nextSetting) BlendPreset(*nextSetting, nullptr, 1);
  nextSetting.reset();
  CalcZoomRate(kForever);
  UpdateTarget();
  currentPosition = targetPosition;
  currentLookAt = targetLookAt;
  PlaceCamera();
}

void CameraController::StopCamera() {
  if (nextSetting) return;
  // Drops the target even during a film, when the next call does nothing.
  ReleaseLookAtTarget();
  // ViewOf() adds lookUp to the point, so it is taken off here. An aim at height 3 with lookUp 1
  // gives a point at height 2.
  SetLookAtTarget(currentLookAt - Vector3::Up() * currentSetting.lookUp.value);
  targetPosition = currentPosition;
  targetLookAt = currentLookAt;
  // The present aim already contains the offset, which would otherwise be added again.
  currentSetting.viewportOffset = {};
}

void CameraController::DisableCamera() {
  cameraDisabled = true;
  // Switches the camera off now instead of in the next frame. With no time passed, it hardly
  // moves.
  UpdateCamera(0);
}
