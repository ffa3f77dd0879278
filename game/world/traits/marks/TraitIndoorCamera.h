#pragma once

#include "engine/scene/Component.h"
#include "game/world/traits/CameraOptions.h"

// On a room: where the camera differs from its usual setting for rooms.
class TraitIndoorCamera final : public engine::Component {
 public:
  CameraOptionMinMax yawRange;
  CameraOptionFloat yaw, zoomRate;
  CameraOptionVector2 lookAtPos;
};
