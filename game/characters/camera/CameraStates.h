#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Vector.h"
#include "game/characters/camera/CameraSetting.h"
#include "game/foundation/states/StateBaseEx.h"

class CameraController;
class PlayerCamera;

// What the town's camera does in one situation. Enter() applies the preset with the state's name.
class CameraState : public StateBaseEx {
 public:
  explicit CameraState(E_CAMERA_STATE id) : StateBaseEx(static_cast<int>(id)) {}

  void Setup(PlayerCamera* playerCamera, CameraController* cameraController);
  void Enter() override;
  // Moves the camera so that the same ground stays under the finger.
  virtual void OnTouchMove(const engine::Vector3& screenFrom, const engine::Vector3& screenTo);
  virtual void Flush();
  // Returns the point at height 0 that is seen at this point of the screen.
  engine::Vector3 GetPosOnPlane(const engine::Vector3& screenPos) const;

 protected:
  // Looks at the camera's point from another side if something hides `seen`, or fills `free`, the part of the picture
  // that no window covers. Returns true if the camera had to move for that.
  bool LookPast(const engine::Vector3& seen, float radius, const engine::Rect& free, bool mayGoNearer);
  void LookFrom(const CameraSetting& framing);

  engine::Ref<PlayerCamera> camera;
  engine::Ref<CameraController> controller;
};

// A state for this preset. Most states need nothing more.
template <E_CAMERA_STATE Id>
class CameraStateOf : public CameraState {
 public:
  CameraStateOf() : CameraState(Id) {}
};
using CameraStateSceneChange = CameraStateOf<E_CAMERA_STATE::SceneChange>;
using CameraStateOutdoorInit = CameraStateOf<E_CAMERA_STATE::OutdoorInit>;
using CameraStateOutdoor = CameraStateOf<E_CAMERA_STATE::Outdoor>;
using CameraStateOutdoorEnter = CameraStateOf<E_CAMERA_STATE::OutdoorEnter>;
using CameraStateIndoor = CameraStateOf<E_CAMERA_STATE::Indoor>;
using CameraStateBirdsEye = CameraStateOf<E_CAMERA_STATE::BirdsEye>;
using CameraStateTargetFocus = CameraStateOf<E_CAMERA_STATE::TargetFocus>;
using CameraStateAvatarMaker = CameraStateOf<E_CAMERA_STATE::AvatarMaker>;
using CameraStateLemurGame = CameraStateOf<E_CAMERA_STATE::LemurGame>;

// Looks into a room with the room's own options.
class CameraStateIndoorInit final : public CameraStateOf<E_CAMERA_STATE::IndoorInit> {
 public:
  void Enter() override;
};

// Flies down to the arriving player.
class CameraStateTownArrive final : public CameraStateOf<E_CAMERA_STATE::TownArrive> {
 public:
  void Enter() override;
};

// Looks past the player at the other speaker, or at the player alone during a phone call.
class CameraStateTalk final : public CameraState {
 public:
  explicit CameraStateTalk(E_CAMERA_STATE id = E_CAMERA_STATE::Talk) : CameraState(id) {}
  void Enter() override;
};

// Shows the player up close, beside the list of gestures.
class CameraStateEmotion final : public CameraStateOf<E_CAMERA_STATE::Emotion> {
 public:
  void Enter() override;
};

// Shows the player and their clothes up close, beside a screen.
class CameraStateFitting : public CameraState {
 public:
  using CameraState::CameraState;
  void Enter() override;
};
class CameraStateMyCostume final : public CameraStateFitting {
 public:
  CameraStateMyCostume() : CameraStateFitting(E_CAMERA_STATE::MyCostume) {}
};
class CameraStateTryOn final : public CameraStateFitting {
 public:
  CameraStateTryOn() : CameraStateFitting(E_CAMERA_STATE::TryOn) {}
};

// Jumps back to the player when the state is left.
class CameraStateBeautyShop final : public CameraStateOf<E_CAMERA_STATE::BeautyShop> {
 public:
  void Leave() override;
};

// Follows the animal that the player chases away.
class CameraStateKickAnimal final : public CameraStateOf<E_CAMERA_STATE::KickAnimal> {
 public:
  void Enter() override;
};

// Turns the camera to face the same way as the player.
class CameraStateJoystick final : public CameraStateOf<E_CAMERA_STATE::JoyStick> {
 public:
  void Enter() override;
};

class CameraStatePlayerWork final : public CameraStateOf<E_CAMERA_STATE::PlayerWork> {
 public:
  explicit CameraStatePlayerWork(const engine::Vector3& position) : position(position) {}
  void Enter() override;

 private:
  engine::Vector3 position;
};

class CameraStateMannequinCostume final : public CameraStateOf<E_CAMERA_STATE::MannequinCostume> {
 public:
  explicit CameraStateMannequinCostume(engine::Ref<engine::SceneObject> target) : target(target) {}
  void Enter() override;

 private:
  engine::Ref<engine::SceneObject> target;
};
