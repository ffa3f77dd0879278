#pragma once

#include "engine/math/Vector.h"
#include "engine/reactive/Stream.h"
#include "engine/scene/Component.h"
#include "game/characters/camera/CameraSetting.h"

#include <optional>
#include <vector>

namespace engine {
class Camera;
}
class PhysicalObject;
class TraitIndoorCamera;

// Aims the town's camera at an object or a point. Presets and the player change the live setting, which the camera
// follows smoothly.
class CameraController final : public engine::Component {
 public:
  using Vector3 = engine::Vector3;

  void Start() override;
  void Update() override;

  // -- Presets.
  // Returns the state's preset with everything that it inherits, or an empty optional if the state has none.
  std::optional<CameraSetting> GetCameraSetting(E_CAMERA_STATE cameraState) const;
  void ApplyPreset(E_CAMERA_STATE state);
  // The options of the room, `traitCamera`, are used only if the preset is applied at once (`flush`).
  void ApplyPreset(const CameraSetting& setting, const TraitIndoorCamera* traitCamera = nullptr);
  // Blends from the present setting to this one. At speed 1 this takes a second.
  void ApplyPresetSmoothly(const CameraSetting& setting, float speed);
  // If a blend is running, completes it at once.
  void ResetPresetBlending();
  void UpdatePreset(const CameraSetting& setting, const TraitIndoorCamera* traitCamera);
  // Returns true if the blend is complete, which it is when `t` reaches 1.
  bool BlendPreset(const CameraSetting& setting, const TraitIndoorCamera* traitCamera, float t);
  void ApplyCameraLookAt(const CameraSetting& setting);
  void SaveControlParams();
  void RestoreControlParams();

  // -- Zoom and turn, within the setting's limits.
  // Returns the zoom rate after limiting it.
  float SetZoomRate(float rate);
  void InitZoomRate() { SetZoomRate(userControlledZoomRate); }
  void SetYaw(float angle);
  void SetXaw(float angle);
  // Sends the zoom rate that is shown, in every frame.
  engine::Observable<float> OnZoomRateChangedAsObservable() const { return onZoomRateChanged; }

  // -- What the camera looks at: an object, a point, or the ground under a point.
  void SetLookAtTarget(engine::SceneObject* target);
  // Does nothing during a film. If isNftLand is true, the point may lie outside the limits that SetLookAtGround()
  // keeps.
  void SetLookAtTarget(const Vector3& pos, bool isNftLand = false);
  void SetLookAtGround(const Vector3& pos);
  // Keeps looking at the same place, but no longer follows the target, so that the player can drag the camera away.
  void ReleaseLookAtTarget();
  Vector3 GetLookAtPos() const;
  Vector3 ClampLookAtPos(Vector3 pos) const;
  void AddLookAtMomentum(const Vector3& momentum) { SetLookAtGround(lookAtPos + momentum); }
  // Makes the camera keep up with a finger that drags the town. UnboostSpeed() lets it glide on when the finger is
  // lifted.
  void BoostSpeed() { boostSpeed = true; }
  void UnboostSpeed();

  // -- Where the camera comes to rest.
  struct View {
    Vector3 eye, aim;
    float fieldOfView = 0;
  };
  // Returns where the camera stands and aims when it shows the point with this framing. The values of disabled options
  // are used, too.
  View ViewOf(const Vector3& point, const CameraSetting& framing) const {
    return ViewOf(point, framing, framing.zoomRate.value);
  }
  View RestingView() const { return ViewOf(GetLookAtPos(), currentSetting); }

  // -- Moving.
  void UpdateCamera(float deltaTime);
  // Moves the camera at once to where it is going.
  void FlushCamera();
  // Stops the camera where it is, except during a blend.
  void StopCamera();
  void DisableCamera();

  engine::Ref<engine::Camera> targetCamera;
  engine::Ref<engine::SceneObject> cameraTransform;
  // Kept at the point that the camera looks at, with the camera's rotation.
  engine::Ref<engine::SceneObject> audioListenerTransform;
  bool playerCameraEnabled = false;
  std::vector<CameraSetting> presets;
  bool updateNow = false;  // set to apply the current preset again while tuning it

  CameraSetting currentSetting;
  E_CAMERA_STATE currentPreset = E_CAMERA_STATE::None;
  // The yaw and the zoom rate that the player has chosen. They are used where a preset sets none.
  float currentOutdoorYaw = 0, currentOutdoorZoomRate = 1;
  float currentIndoorYaw = 0, currentIndoorZoomRate = 1;
  float userControlledZoomRate = 1.5f;
  float zoomMoveSpeed = 1;
  bool isOutdoor = true;

  engine::Ref<engine::SceneObject> lookAtTarget;
  Vector3 lookAtPos;
  Vector3 currentPosition, currentLookAt;
  float currentZoomRate = 1;
  bool ignoreRotateInput = false;  // the camera still has far to turn, so the player cannot turn it
  bool isIdle = false;             // the camera has almost or quite come to rest

 private:
  float& RememberedYaw() { return isOutdoor ? currentOutdoorYaw : currentIndoorYaw; }
  float& RememberedZoomRate() { return isOutdoor ? currentOutdoorZoomRate : currentIndoorZoomRate; }
  // Return the room's option if it is enabled, else the preset's. A disabled one gets the remembered value.
  CameraOptionFloat YawOf(const CameraSetting& setting, const TraitIndoorCamera* traitCamera);
  CameraOptionFloat ZoomRateOf(const CameraSetting& setting, const TraitIndoorCamera* traitCamera);
  // Applies the options that cannot be blended.
  void FinishPreset(const CameraSetting& setting, const TraitIndoorCamera* traitCamera, bool withTransform);
  void LookAtPoint(const Vector3& pos);

  void UpdateLookAtHeight(float deltaTime);
  void CalcZoomRate(float deltaTime);
  View ViewOf(const Vector3& point, const CameraSetting& framing, float zoomRate) const;
  void UpdateTarget();
  void Follow(float frameFactor);
  void PlaceCamera();

  bool cameraDisabled = false;
  std::optional<CameraSetting> nextSetting, savedSetting;
  float blendSpeed = 0, blendTime = 0;

  engine::Ref<PhysicalObject> lookAtPhysical;
  bool lookAtGround = false;
  float lookAtGroundHeight = 0;

  Vector3 targetPosition, targetLookAt;
  float currentSpeed = 0;
  bool boostSpeed = false;
  float prevTranslationSpeed = 0;
  Vector3 prevTranslationDirection;
  engine::Stream<float> onZoomRateChanged;
};
