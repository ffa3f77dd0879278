#pragma once

#include "engine/scene/Component.h"
#include "game/world/traits/CameraOptions.h"

// The settings of the camera for one room, where they differ from those for other rooms.
class TraitIndoorCamera final : public engine::Component {
 public:
  CameraOptionMinMax yawRange;
  CameraOptionFloat yaw, zoomRate;
  CameraOptionVector2 lookAtPos;
};
