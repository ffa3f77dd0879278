#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/EnumTable.h"

#include <array>
#include <vector>

namespace engine {
class ParticleSystem;
}

enum class E_WEATHER_FX : std::int32_t {
  None,
  ClearMorning,
  ClearDay,
  ClearNight,
  RainyMorning,
  RainyDay,
  RainyNight,
  SnowyMorning,
  SnowyDay,
  SnowyNight,
  SakuraMorning,
  SakuraDay,
  SakuraNight
};
ENUM_NAMES(E_WEATHER_FX, None, ClearMorning, ClearDay, ClearNight, RainyMorning, RainyDay, RainyNight, SnowyMorning,
           SnowyDay, SnowyNight, SakuraMorning, SakuraDay, SakuraNight)

// Which particles are in the air in one weather.
struct WeatherFXSetting {
  E_WEATHER_FX weatherFX = E_WEATHER_FX::None;
  bool dayEnable = false, nightEnable = false, snowEnable = false, rainEnable = false, sakuraEnable = false;
};

// The particles in front of the camera: seeds by day, fireflies by night, rain, snow and blossom. Only BlendWeather()
// shows rain, snow and blossom; ApplyWeather() switches them off.
class WeatherFXController final : public engine::Component {
 public:
  static constexpr int MaxPSParticles = 1000;

  // Returns a setting without any particles if there is no such preset.
  WeatherFXSetting GetFXSetting(E_WEATHER_FX preset) const;
  void ApplyWeather(E_WEATHER_FX preset);
  void ApplyWeather(const WeatherFXSetting& setting);
  void ApplyWeather();
  void BlendWeather(E_WEATHER_FX from, E_WEATHER_FX to, float weight);
  void ClearFX();

  void Awake() override;
  void Start() override;
  void Update() override;

  engine::Ref<engine::SceneObject> fxParent;
  E_WEATHER_FX currentPreset = E_WEATHER_FX::None;
  bool updateNow = false;
  std::vector<WeatherFXSetting> presets;

 private:
  std::array<engine::Ref<engine::ParticleSystem>, 5> emitters_;
};
