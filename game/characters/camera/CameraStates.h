#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Vector.h"
#include "game/characters/camera/CameraSetting.h"
#include "game/foundation/states/StateBaseEx.h"

class CameraController;
class PlayerCamera;

// What the town's camera does in one situation. Entering applies the preset of the state's name.
class CameraState : public StateBaseEx {
 public:
  explicit CameraState(E_CAMERA_STATE id) : StateBaseEx(static_cast<int>(id)) {}

  void Setup(PlayerCamera* playerCamera, CameraController* cameraController);
  void Enter() override;
  // The ground under the finger goes with the finger.
  virtual void OnTouchMove(const engine::Vector3& screenFrom, const engine::Vector3& screenTo);
  virtual void Flush();
  // What is seen at that point of the screen, at height 0.
  engine::Vector3 GetPosOnPlane(const engine::Vector3& screenPos) const;

 protected:
  // Looks at its point from another place when something stands before what is to be seen, or fills the part of the
  // picture that no window covers. Says whether it does so.
  bool LookPast(const engine::Vector3& seen, float radius, const engine::Rect& free, bool mayGoNearer);
  void LookFrom(const CameraSetting& framing);

  engine::Ref<PlayerCamera> camera;
  engine::Ref<CameraController> controller;
};

// Most states are their preset and nothing more.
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

// Looks into a room as that room wants it.
class CameraStateIndoorInit final : public CameraStateOf<E_CAMERA_STATE::IndoorInit> {
 public:
  void Enter() override;
};

// Swoops down on the arriving player.
class CameraStateTownArrive final : public CameraStateOf<E_CAMERA_STATE::TownArrive> {
 public:
  void Enter() override;
};

// Turns so that the player and the one who talks are both seen.
class CameraStateTalk final : public CameraState {
 public:
  explicit CameraStateTalk(E_CAMERA_STATE id = E_CAMERA_STATE::Talk) : CameraState(id) {}
  void Enter() override;
};

// Close to the player, who makes a gesture beside the list of them.
class CameraStateEmotion final : public CameraStateOf<E_CAMERA_STATE::Emotion> {
 public:
  void Enter() override;
};

// Close to the player, who shows what they wear beside a screen.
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

// Jumps back to the player when it is left.
class CameraStateBeautyShop final : public CameraStateOf<E_CAMERA_STATE::BeautyShop> {
 public:
  void Leave() override;
};

// Follows the animal that is chased away.
class CameraStateKickAnimal final : public CameraStateOf<E_CAMERA_STATE::KickAnimal> {
 public:
  void Enter() override;
};

// Looks where the player is looking.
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
