#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

// How the world looks under one state of the sky. (The beginning of it.)
struct EnvironmentSetting {
  engine::Color screenEffectColor{1, 1, 1, 0};  // tints the whole screen
};

// Makes the scene look as the sky is: light, fog, weather. (The beginning of it.)
class EnvironmentController final : public engine::Component {
 public:
  EnvironmentSetting currentSetting;
};
