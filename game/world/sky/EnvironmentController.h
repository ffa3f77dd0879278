#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

// How the world looks under one state of the sky. (The beginning of it.)
struct EnvironmentSetting {
  engine::Color screenEffectColor{1, 1, 1, 0};  // tints the whole screen
};

// Times of day and weathers, and places with a look of their own. (The beginning of them.)
enum class E_SKY_STATE : std::int32_t { SceneAvatar = 50 };

// Makes the scene look as the sky is: light, fog, weather. (The beginning of it.)
class EnvironmentController final : public engine::Component {
 public:
  void ApplyEnvironment(E_SKY_STATE state);

  EnvironmentSetting currentSetting;
  // Looks at the sky again in the next frame.
  bool updateNow = false;
};
