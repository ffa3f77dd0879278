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
  // Returns a mix of the two settings, from weight 0 to 1. It has the weather and the sky box of `to`, and no wind.
  static EnvironmentSetting Blend(const EnvironmentSetting& from, const EnvironmentSetting& to, float weight);
  // Copies everything but `skyState`. Wind and sky box are only copied if `other` has them.
  void CopyFrom(const EnvironmentSetting& other);

  E_SKY_STATE skyState = E_SKY_STATE::None;

  engine::Vector3 lightDirection;  // angles in degrees, relative to the camera that carries the sun
  engine::Color lightColor;
  float lightIntensity = 0;
  engine::Color ambientSkyColor, ambientEquatorColor, ambientGroundColor;
  float ambientIntensity = 1;

  bool fogEnable = false;
  engine::Surroundings::Fog fogMode = engine::Surroundings::Fog::Linear;
  float fogDensity = 0;
  engine::Color fogColor;

  engine::Color screenEffectColor{1, 1, 1, 0};  // tints the whole screen
  // Brightness of lit windows, of lamps and of the glow around them, from 0 (off) to 1 (as at night).
  float lampLuminance = 0, pointLightLuminance = 0, glowLuminance = 0;
  float rainbowIntensity = 0;
  engine::Color yardDiffuseColor;  // colour of the surroundings that are seen from a room

  E_WEATHER_FX weatherFX = E_WEATHER_FX::None;
  std::vector<WindStyle> windStyles;
  std::shared_ptr<engine::Material> skyBoxAss;
};
