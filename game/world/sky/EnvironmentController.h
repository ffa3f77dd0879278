#pragma once

#include "engine/scene/Component.h"
#include "game/world/sky/EnvironmentSetting.h"

namespace engine {
class Light;
}

// Gives the scene the look of the present sky: sun, fog, weather and wind, and the lamps of everything in the town. It
// has a preset for each state of the sky.
class EnvironmentController final : public engine::Component {
 public:
  // Returns nullptr if there is no preset for the state.
  const EnvironmentSetting* GetEnvironmentSetting(E_SKY_STATE state) const;

  // Without a preset for the state, logs a warning and keeps the present look.
  void ApplyEnvironment(E_SKY_STATE state);
  // Applies the present state again.
  void ApplyEnvironment();
  // Shows the look between two states. The first call must have weight 0: it stores the present look as the start of
  // the change, because an earlier change may not have been complete.
  void BlendEnvironment(E_SKY_STATE from, E_SKY_STATE to, float weight);
  void UpdateEnvironment(const EnvironmentSetting& setting, bool skipWeather);
  void UpdateWind(const EnvironmentSetting& setting);
  void ForceUpdate();

  void Awake() override;
  void Update() override;

  engine::Ref<engine::Light> light;
  bool dynamicSkyEnabled = true;  // whether SkyManager controls the sky
  EnvironmentSetting currentSetting;
  E_SKY_STATE currentPreset = E_SKY_STATE::None;
  // `updateNow` applies the present state again in the next frame. With `keepUpdate`, that goes on in every frame.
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
