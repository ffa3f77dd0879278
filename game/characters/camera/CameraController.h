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

// Lets the town's camera circle a point on the ground. Presets and the player change the live setting; the camera
// follows it smoothly, frame by frame.
class CameraController final : public engine::Component {
 public:
  using Vector3 = engine::Vector3;

  void Start() override;
  void Update() override;

  // -- Presets.
  // With all that it inherits; nothing when the state has none.
  std::optional<CameraSetting> GetCameraSetting(E_CAMERA_STATE cameraState) const;
  void ApplyPreset(E_CAMERA_STATE state);
  // A room has its say only in a preset that holds at once.
  void ApplyPreset(const CameraSetting& setting, const TraitIndoorCamera* traitCamera = nullptr);
  // At speed 1 it takes a second.
  void ApplyPresetSmoothly(const CameraSetting& setting, float speed);
  // A blend that is under way is finished at once.
  void ResetPresetBlending();
  void UpdatePreset(const CameraSetting& setting, const TraitIndoorCamera* traitCamera);
  // True when the blend is complete.
  bool BlendPreset(const CameraSetting& setting, const TraitIndoorCamera* traitCamera, float t);
  void ApplyCameraLookAt(const CameraSetting& setting);
  void SaveControlParams();
  void RestoreControlParams();

  // -- Zoom and turn, within the setting's limits.
  // Gives back what it has become.
  float SetZoomRate(float rate);
  void InitZoomRate() { SetZoomRate(userControlledZoomRate); }
  void SetYaw(float angle);
  void SetXaw(float angle);
  // The zoom rate that is seen, in every frame.
  engine::Observable<float> OnZoomRateChangedAsObservable() const { return onZoomRateChanged; }

  // -- What it looks at: an object, a point, or the ground under a point.
  void SetLookAtTarget(engine::SceneObject* target);
  // Not during a film. Owned land reaches beyond the limits.
  void SetLookAtTarget(const Vector3& pos, bool isNftLand = false);
  void SetLookAtGround(const Vector3& pos);
  // Stays where it looks, and can be dragged away.
  void ReleaseLookAtTarget();
  Vector3 GetLookAtPos() const;
  Vector3 ClampLookAtPos(Vector3 pos) const;
  void AddLookAtMomentum(const Vector3& momentum) { SetLookAtGround(lookAtPos + momentum); }
  // It keeps up with a finger, and glides on when that is lifted.
  void BoostSpeed() { boostSpeed = true; }
  void UnboostSpeed();

  // -- Where it comes to rest.
  struct View {
    Vector3 eye, aim;
    float fieldOfView = 0;
  };
  // How a point is seen with that framing, which has all its options.
  View ViewOf(const Vector3& point, const CameraSetting& framing) const {
    return ViewOf(point, framing, framing.zoomRate.value);
  }
  View RestingView() const { return ViewOf(GetLookAtPos(), currentSetting); }

  // -- Moving.
  void UpdateCamera(float deltaTime);
  // Jumps to where it is going.
  void FlushCamera();
  // Stays where it is.
  void StopCamera();
  void DisableCamera();

  engine::Ref<engine::Camera> targetCamera;
  engine::Ref<engine::SceneObject> cameraTransform;
  engine::Ref<engine::SceneObject> audioListenerTransform;  // is kept where the camera looks, and as it is turned
  bool playerCameraEnabled = false;
  std::vector<CameraSetting> presets;
  bool updateNow = false;  // applies the current preset again, for whoever tunes it

  CameraSetting currentSetting;
  E_CAMERA_STATE currentPreset = E_CAMERA_STATE::None;
  // What the player has chosen, which holds where a preset is silent.
  float currentOutdoorYaw = 0, currentOutdoorZoomRate = 1;
  float currentIndoorYaw = 0, currentIndoorZoomRate = 1;
  float userControlledZoomRate = 1.5f;
  float zoomMoveSpeed = 1;
  bool isOutdoor = true;

  engine::Ref<engine::SceneObject> lookAtTarget;
  Vector3 lookAtPos;
  Vector3 currentPosition, currentLookAt;
  float currentZoomRate = 1;
  bool ignoreRotateInput = false;  // it still has a long way to turn
  bool isIdle = false;             // it stands still

 private:
  float& RememberedYaw() { return isOutdoor ? currentOutdoorYaw : currentIndoorYaw; }
  float& RememberedZoomRate() { return isOutdoor ? currentOutdoorZoomRate : currentIndoorZoomRate; }
  // The room's, or else the preset's, or else a disabled one with the player's own.
  CameraOptionFloat YawOf(const CameraSetting& setting, const TraitIndoorCamera* traitCamera);
  CameraOptionFloat ZoomRateOf(const CameraSetting& setting, const TraitIndoorCamera* traitCamera);
  // What cannot be blended.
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
