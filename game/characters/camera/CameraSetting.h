#pragma once

#include "engine/scene/EnumTable.h"
#include "engine/scene/Ref.h"
#include "game/world/traits/CameraOptions.h"

#include <cstdint>
#include <string>

namespace engine {
class SceneObject;
}

// The situations in which the camera looks at the town. The presets have the same names.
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

// How the camera frames the point that it looks at. An option that is disabled in a preset is taken from the preset
// named in `overrideFrom`. If it is disabled there too, the camera keeps its value or uses the player's choice. The
// ranges of distance and height have their min at zoom rate 1 and their max at rate 2.
struct CameraSetting {
  // Copies everything except `overrideFrom` and `rotateDisable`.
  void CopyFrom(const CameraSetting& setting);
  // Copies the options that are enabled in `setting` but not here, except for those that tell what the camera looks at.
  void InheritFrom(const CameraSetting& setting);

  std::string state, overrideFrom;
  CameraOptionMinMax fovRange;  // the field of view is min times the zoom rate, and at most max
  CameraOptionMinMax distanceRange, heightRange;
  CameraOptionFloat lookUp;  // how far above the point the camera aims
  // At yaw 0 the camera looks along z. Xaw is its pitch. A range whose min equals its max sets no limit.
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
  CameraOptionMinMax rangeX, rangeY;  // how far the player can drag the point along x and z
  bool lookAtPlayer = false;
  CameraOptionTransform lookAtTransform;
  CameraOptionVector2 lookAtPos;
  bool flush = false;  // the preset is applied at once, without a blend
  bool turnOffCamera = false;
  // Whether the preset's zoom rate and yaw become the player's own choice.
  bool defaultZoomRate = false, defaultYaw = false;
};
