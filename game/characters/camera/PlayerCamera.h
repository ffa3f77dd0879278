#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "game/characters/camera/CameraSetting.h"
#include "game/core/events/InputListener.h"
#include "game/foundation/states/StateManager.h"

#include <memory>

class CameraState;
class CharacterBase;
class PlayerCamera;

class CameraStateManager final : public StateManager {
 public:
  explicit CameraStateManager(PlayerCamera& playerCamera) : playerCamera(playerCamera) {}
  // Returns false and keeps the current state if that is of the same kind.
  bool ChangeState(std::shared_ptr<CameraState> nextState);

 private:
  void OnSetupState(const std::shared_ptr<StateBase>& state, bool reset) override;

  PlayerCamera& playerCamera;
};

// A component of the town's camera. Chooses the camera's state unless an interaction does, lets the player zoom and
// turn the camera, and makes things transparent that the player stands in.
class PlayerCamera final : public engine::Component, public InputListener {
 public:
  using Vector3 = engine::Vector3;

  // Returns the component of the town's camera, or nullptr outside of a town.
  static PlayerCamera* Find();

  void Start() override;
  void Update() override;
  void OnDestroy() override;

  // The states are in CameraStates.h.
  void ChangeState(std::shared_ptr<CameraState> state);
  E_CAMERA_STATE GetCurrentState() const;
  // Called when a finger drags the town from one point of the screen to another.
  void TouchMoveDelta(const Vector3& screenFrom, const Vector3& screenTo);

  // Change to the usual state for the place where the player is.
  void CheckCameraState(const CharacterBase* playerCharacter);
  void CheckCameraStateAtTownScene(const CharacterBase* character);
  void CheckCameraStateAtAvatarScene();

  void CheckTransparentObject(const CharacterBase& character) const;
  void DisableTransparentVFX() { disabledTransparentVfx = true; }
  void EnableTransparentVFX() { disabledTransparentVfx = false; }
  void ToggleTransparentVFX() { disabledTransparentVfx = !disabledTransparentVfx; }

  InputResult OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) override { return InputResult::Fallback; }
  InputResult OnTouchMove(const Ray&, const Vector3&) override { return InputResult::Fallback; }
  InputResult OnTouchEnd(const Ray&, const Vector3&) override { return InputResult::Fallback; }
  InputResult OnZoom(float zoomRate) override;
  InputResult OnRotate(float deltaAngle) override;
  InputResult OnTouchTwo(const Vector3&, const Vector3&, bool, bool, bool, bool) override {
    return InputResult::Fallback;
  }

 private:
  // Ends the bird's-eye view when the player has zoomed in far enough within a short time.
  void WatchBirdsEyeExit(float zoomRate, float secondsSinceLast);

  CameraStateManager cameraStateManager{*this};
  bool disabledTransparentVfx = false;
  float transparentCheckTimer = 0;
  double lastZoomTime = 0;
  float zoomRateInputForBirdsEyeView = 1;
};
