#pragma once

#include "engine/scene/Component.h"
#include "game/world/traits/CameraOptions.h"

// The area of the ground in which the camera can move, before and after the railroad crossing has opened.
class TraitOutdoorCamera final : public engine::Component {
 public:
  CameraOptionMinMax rangeXLocked, rangeYLocked, rangeXUnlocked, rangeYUnlocked;
  CameraOptionMinMax rangeXLockedOfBirdsEye, rangeYLockedOfBirdsEye, rangeXUnlockedOfBirdsEye, rangeYUnlockedOfBirdsEye;
};
