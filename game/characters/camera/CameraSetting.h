#pragma once

#include "engine/scene/EnumTable.h"
#include "engine/scene/Ref.h"
#include "game/world/traits/CameraOptions.h"

#include <cstdint>
#include <string>

namespace engine {
class SceneObject;
}

// The ways to look at things. Each has a preset of its own name.
enum class E_CAMERA_STATE : std::int32_t {
  None,
  SceneChange,
  OutdoorInit,
  Outdoor,
  OutdoorEnter,
  IndoorInit,
  Indoor,
  TownArrive,
  BirdsEye,
  Talk,
  TargetFocus,
  MyCostume,
  MannequinCostume,
  TryOn,
  AvatarMaker,
  BeautyShop,
  Emotion,
  KickAnimal,
  PlayerWork,
  LemurGame,
  JoyStick
};
ENUM_NAMES(E_CAMERA_STATE, None, SceneChange, OutdoorInit, Outdoor, OutdoorEnter, IndoorInit, Indoor, TownArrive,
           BirdsEye, Talk, TargetFocus, MyCostume, MannequinCostume, TryOn, AvatarMaker, BeautyShop, Emotion,
           KickAnimal, PlayerWork, LemurGame, JoyStick)

struct CameraOptionTransform {
  bool enable = false;
  engine::Ref<engine::SceneObject> value;
};

// How the camera frames what it looks at. What a preset leaves disabled comes from the preset that it overrides, or
// stays as it is, or is the player's to choose. Ranges that go with the zoom have their min at rate 1 and their max at
// rate 2.
struct CameraSetting {
  // All but `overrideFrom` and `rotateDisable`.
  void CopyFrom(const CameraSetting& setting);
  // Fills in the options that are disabled here, but for what is looked at.
  void InheritFrom(const CameraSetting& setting);

  std::string state, overrideFrom;
  CameraOptionMinMax fovRange;  // the min grows with the zoom rate, up to the max
  CameraOptionMinMax distanceRange, heightRange;
  CameraOptionFloat lookUp;  // it aims so far above the point
  // At yaw 0 the camera looks along z. Xaw is its pitch. A range without width sets no limit.
  CameraOptionMinMax yawRange;
  CameraOptionFloat yaw;
  CameraOptionMinMax xawRange;
  CameraOptionFloat xaw;
  CameraOptionVector2 viewportOffset;  // where the point is in the picture, from -1 to 1
  CameraOptionFloat speed;
  CameraOptionMinMax zoomRange;
  CameraOptionFloat zoomRate;
  bool zoomEnabled = false;
  bool rotateDisable = false;
  CameraOptionFloat translateSpeed;
  CameraOptionMinMax rangeX, rangeY;  // how far the point can be dragged along x and z
  bool lookAtPlayer = false;
  CameraOptionTransform lookAtTransform;
  CameraOptionVector2 lookAtPos;
  bool flush = false;  // holds at once
  bool turnOffCamera = false;
  // Its zoom rate and its yaw become the player's own.
  bool defaultZoomRate = false, defaultYaw = false;
};
