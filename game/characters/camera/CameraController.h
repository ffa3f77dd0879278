#pragma once

#include "engine/math/Vector.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"

#include <cstdint>

// The ways to look at things, each with a setting of its own. (The beginning of them.)
enum class E_CAMERA_STATE : std::int32_t { AvatarMaker = 14 };

// Where the town's camera looks, and from how near. (The beginning of it.)
class CameraController final : public engine::Component {
 public:
  struct CameraSetting {
    engine::ReactiveValue<float> zoomRate{1};
  };

  // Between 1 and 2. Gives back what it has become.
  float SetZoomRate(float rate);
  void SetLookAtTarget(engine::SceneObject* target);
  // Prepares a state's setting; then it holds at once.
  void ApplyPreset(E_CAMERA_STATE state);
  void FlushCamera();

  // On the ground, in the middle of the picture.
  engine::Vector3 GetLookAtPos() const;
  // Stays where it looks, and can be dragged away.
  void ReleaseLookAtTarget();
  // It was moved faster than usual for a while.
  void UnboostSpeed();
  void SetLookAtTarget(const engine::Vector3& place);

  CameraSetting currentSetting;
  bool isIdle = false;  // it stands still
};
