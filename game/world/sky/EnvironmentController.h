#pragma once

#include "engine/scene/Component.h"
#include "game/world/sky/EnvironmentSetting.h"

namespace engine {
class Light;
}

// Makes the scene look as the sky is: sun, fog, weather and wind, and the lamps of everything in the town. It has a
// preset for each state of the sky.
class EnvironmentController final : public engine::Component {
 public:
  // Nothing when it has none for the state.
  const EnvironmentSetting* GetEnvironmentSetting(E_SKY_STATE state) const;

  // A state without a preset stands in the log, and changes nothing.
  void ApplyEnvironment(E_SKY_STATE state);
  // Once more what it shows.
  void ApplyEnvironment();
  // Begins with weight 0, from what is shown then: the change to the first sky may not have been complete.
  void BlendEnvironment(E_SKY_STATE from, E_SKY_STATE to, float weight);
  void UpdateEnvironment(const EnvironmentSetting& setting, bool skipWeather);
  void UpdateWind(const EnvironmentSetting& setting);
  void ForceUpdate();

  void Awake() override;
  void Update() override;

  engine::Ref<engine::Light> light;
  bool dynamicSkyEnabled = true;  // it follows the sky manager
  EnvironmentSetting currentSetting;
  E_SKY_STATE currentPreset = E_SKY_STATE::None;
  // Applies it again in the next frame, or in each.
  bool updateNow = false, keepUpdate = false;
  std::vector<EnvironmentSetting> presets;

 private:
  const EnvironmentSetting* FindOrComplain(E_SKY_STATE state) const;
  void UpdateLighting() const;
  void UpdateWeather() const;
  void UpdateLamps() const;

  EnvironmentSetting blendStart_;
  engine::Ref<WeatherFXController> cachedWeatherCtrl_;
  engine::Ref<WindController> cachedWindCtrl_;
};
