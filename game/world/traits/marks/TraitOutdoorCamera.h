#pragma once

#include "engine/scene/Component.h"
#include "game/world/traits/CameraOptions.h"

// On the ground: how far the camera may go, before and after the railroad crossing has opened.
class TraitOutdoorCamera final : public engine::Component {
 public:
  CameraOptionMinMax rangeXLocked, rangeYLocked, rangeXUnlocked, rangeYUnlocked;
  CameraOptionMinMax rangeXLockedOfBirdsEye, rangeYLockedOfBirdsEye, rangeXUnlockedOfBirdsEye, rangeYUnlockedOfBirdsEye;
};
