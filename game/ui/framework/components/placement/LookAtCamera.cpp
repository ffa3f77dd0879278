/*
 * Turns the object to the camera anew in each Update, in a fixed order: look, turn the chosen side
 * to the front, remove the lean, then add the random or growing rotation. Each step builds on the
 * rotation left by the one before.
 */
#include "game/ui/framework/components/placement/LookAtCamera.h"

#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"

using engine::Quaternion;
using engine::Vector3;

ENUM_NAMES(LookAtCamera::AXIS_TYPE, AXIS_FORWARD, AXIS_BACK, AXIS_RIGHT, AXIS_LEFT, AXIS_UP, AXIS_DOWN)
ENUM_NAMES(LookAtCamera::ROTATION, NONE, RND, ROTATE)
ENUM_NAMES(LookAtCamera::AXIS, X, Y, Z)

static const engine::Declares<LookAtCamera> declaredLookAtCamera("LookAtCamera", [](auto& type) {
  using Self = LookAtCamera;
  type.Field("cameraLookAt", &Self::cameraLookAt);
  type.Field("fixedObjectUp", &Self::fixedObjectUp);
  type.Field("fixedStand", &Self::fixedStand);
  type.Field("frontAxis", &Self::frontAxis);
  type.Field("rotationMode", &Self::rotationMode);
  type.Field("rotationAxis", &Self::rotationAxis);
  type.Field("rotationValue", &Self::rotationValue);
  type.Field("target", &Self::target);
});

// Rotations that turn each side of the object to the camera. Indexed by AXIS_TYPE.
constexpr Vector3 kFronts[] = {{}, {0, 180, 0}, {0, 270, 0}, {0, 90, 0}, {90, 0, 0}, {270, 0, 0}};
constexpr Vector3 kAxes[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};

void LookAtCamera::OnEnable() {
  // Whole tenths of a degree, for example 1234 becomes 123.4. The angle is drawn anew each time
  // the object is enabled.
  m_fRndValue = static_cast<float>(engine::RandomRange(0, 3600)) / 10;
  Update();
}

void LookAtCamera::Update() {
  if (!target && engine::Camera::Main()) target = engine::Camera::Main()->object;
  if (!target) return;
  Vector3 up = fixedObjectUp ? object->Up() : target->Up();
  // Without cameraLookAt, the point lies one step against the camera's direction, so objects in
  // different places turn in parallel.
  object->LookAt(cameraLookAt ? target->Position() : object->Position() - target->Forward(), up);
  object->Rotate(kFronts[static_cast<int>(frontAxis)]);
  if (fixedStand) {
    Vector3 angles = object->Angles();
    object->SetAngles({0, angles.y, angles.z});
  }
  if (rotationMode == ROTATION::NONE) return;
  // The total has to be kept, because LookAt has just discarded the rotation of the last frame.
  if (rotationMode == ROTATION::ROTATE) m_fTotalRotationValue += engine::Clock::DeltaTime() * rotationValue;
  float degrees = rotationMode == ROTATION::ROTATE ? m_fTotalRotationValue : m_fRndValue;
  object->SetLocalRotation(object->LocalRotation() *
                           Quaternion::FromAxis(kAxes[static_cast<int>(rotationAxis)], degrees));
}
