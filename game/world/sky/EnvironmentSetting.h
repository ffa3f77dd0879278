#pragma once

#include "engine/math/Color.h"
#include "engine/render/light/Surroundings.h"
#include "game/world/sky/SkyStates.h"
#include "game/world/sky/WeatherFXController.h"
#include "game/world/sky/WindController.h"

#include <memory>
#include <vector>

// How the world looks under one state of the sky.
struct EnvironmentSetting {
  // So far on the way between two. It has no wind, and the other's weather and sky box.
  static EnvironmentSetting Blend(const EnvironmentSetting& from, const EnvironmentSetting& to, float weight);
  // All but the state; wind and sky box only where the other has them.
  void CopyFrom(const EnvironmentSetting& other);

  E_SKY_STATE skyState = E_SKY_STATE::None;

  engine::Vector3 lightDirection;  // angles, seen from the camera that carries the sun
  engine::Color lightColor;
  float lightIntensity = 0;
  engine::Color ambientSkyColor, ambientEquatorColor, ambientGroundColor;
  float ambientIntensity = 1;

  bool fogEnable = false;
  engine::Surroundings::Fog fogMode = engine::Surroundings::Fog::Linear;
  float fogDensity = 0;
  engine::Color fogColor;

  engine::Color screenEffectColor{1, 1, 1, 0};  // tints the whole screen
  // From 0 by day to 1 by night: lit windows, lamps, and the glow around them.
  float lampLuminance = 0, pointLightLuminance = 0, glowLuminance = 0;
  float rainbowIntensity = 0;
  engine::Color yardDiffuseColor;  // of what is seen around a room

  E_WEATHER_FX weatherFX = E_WEATHER_FX::None;
  std::vector<WindStyle> windStyles;
  std::shared_ptr<engine::Material> skyBoxAss;
};
