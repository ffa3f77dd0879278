/*
 * Controls the particles of the weather, either at once or in a fade. A weather is looked up in
 * the presets as a set of switches, one for each row of kEmitters, and Start finds the matching
 * particle systems below fxParent. ApplyWeather can start just the day and night particles; rain,
 * snow and sakura start in BlendWeather, which moves their particle limit with the weight.
 */
#include "game/world/sky/WeatherFXController.h"

#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/QualityController.h"
#include "game/core/config/GameConfig.h"
#include "game/world/CachedSceneObjects.h"

#include <algorithm>

static const engine::DeclaresRecord<WeatherFXSetting> declaredWeatherFXSetting("WeatherFXSetting", [](auto& type) {
  type.Field("weatherFX", &WeatherFXSetting::weatherFX);
  type.Field("dayEnable", &WeatherFXSetting::dayEnable);
  type.Field("nightEnable", &WeatherFXSetting::nightEnable);
  type.Field("snowEnable", &WeatherFXSetting::snowEnable);
  type.Field("rainEnable", &WeatherFXSetting::rainEnable);
  type.Field("sakuraEnable", &WeatherFXSetting::sakuraEnable);
});

static const engine::Declares<WeatherFXController> declaredWeatherFXController("WeatherFXController", [](auto& type) {
  type.Field("fxParent", &WeatherFXController::fxParent);
  type.Field("presets", &WeatherFXController::presets);
});

namespace {

// The rows and emitters_ share their index, so the order matters and emitters_ must not be longer
// than this table. The ranges from first to last rely on the order of E_WEATHER_FX.
constexpr struct {
  const char* name;
  bool WeatherFXSetting::* isEnabled;
  E_WEATHER_FX first, last;  // the weathers with these particles, unless the template has presets
  bool comesAtOnce;
} kEmitters[] = {
    {"FX_EnvironDay", &WeatherFXSetting::dayEnable, E_WEATHER_FX::ClearDay, E_WEATHER_FX::ClearDay, true},
    {"FX_EnvironNight", &WeatherFXSetting::nightEnable, E_WEATHER_FX::ClearNight, E_WEATHER_FX::ClearNight, true},
    {"FX_EnvironRain", &WeatherFXSetting::rainEnable, E_WEATHER_FX::RainyMorning, E_WEATHER_FX::RainyNight, false},
    {"FX_EnvironSnow", &WeatherFXSetting::snowEnable, E_WEATHER_FX::SnowyMorning, E_WEATHER_FX::SnowyNight, false},
    {"FX_EnvironSakura", &WeatherFXSetting::sakuraEnable, E_WEATHER_FX::SakuraMorning, E_WEATHER_FX::SakuraNight,
     false},
};

bool IsWeatherWanted() {
  const auto& quality = GameManager::Scene->QualityController;
  // Without a quality controller, HideWeatherEffect decides alone.
  return (!quality || quality->currentSetting.enableWeatherEffect) && !GameConfig::CurrentSetting::HideWeatherEffect;
}

}  // namespace

void WeatherFXController::Awake() {
  // Presets from the template replace the defaults entirely; the two are not merged.
  if (!presets.empty()) return;
  for (int number = 1; number <= static_cast<int>(E_WEATHER_FX::SakuraNight); number++) {
    WeatherFXSetting& preset = presets.emplace_back();
    preset.weatherFX = static_cast<E_WEATHER_FX>(number);
    for (auto& kind : kEmitters)
      preset.*kind.isEnabled = preset.weatherFX >= kind.first && preset.weatherFX <= kind.last;
  }
}

void WeatherFXController::Start() {
  if (!fxParent) return;
  for (std::size_t i = 0; i < emitters_.size(); i++) {
    engine::SceneObject* child = fxParent->Find(kEmitters[i].name);
    // A missing child or particle system leaves an empty entry, which the other methods skip.
    emitters_[i] = child ? child->GetComponentInChildren<engine::ParticleSystem>() : nullptr;
    if (emitters_[i]) emitters_[i]->SetEmitting(false);
  }
  ClearFX();
}

void WeatherFXController::Update() {
  if (updateNow) ApplyWeather();
}

WeatherFXSetting WeatherFXController::GetFXSetting(E_WEATHER_FX preset) const {
  auto found = std::ranges::find(presets, preset, &WeatherFXSetting::weatherFX);
  // A weather without a preset gets a default setting, so callers need no test for a missing one.
  return found == presets.end() ? WeatherFXSetting() : *found;
}

void WeatherFXController::ApplyWeather(E_WEATHER_FX preset) {
  currentPreset = preset;
  preset == E_WEATHER_FX::None ? ClearFX() : ApplyWeather();
}

void WeatherFXController::ApplyWeather() {
  // None must not go through the overload above, which would just clear the emitters. The default
  // setting passes through the loop below instead.
  ApplyWeather(currentPreset == E_WEATHER_FX::None ? WeatherFXSetting() : GetFXSetting(currentPreset));
}

void WeatherFXController::ApplyWeather(const WeatherFXSetting& setting) {
  if (!fxParent) return;
  for (std::size_t i = 0; i < emitters_.size(); i++) {
    if (!emitters_[i]) continue;
    // Switches off rain, snow and sakura even if the setting has them, because they are meant to
    // come in a fade.
    bool runs = IsWeatherWanted() && kEmitters[i].comesAtOnce && setting.*kEmitters[i].isEnabled;
    emitters_[i]->SetEmitting(runs);
    if (runs) emitters_[i]->maxParticles = MaxPSParticles;  // may be lower after a fade-out
  }
  updateNow = false;
}

void WeatherFXController::BlendWeather(E_WEATHER_FX fromPreset, E_WEATHER_FX toPreset, float weight) {
  if (!fxParent) return;
  WeatherFXSetting from = GetFXSetting(fromPreset), to = GetFXSetting(toPreset);
  // With a limit of 200, weight 0.25 gives a share of 50. The number is rounded down.
  int share = static_cast<int>(MaxPSParticles * engine::Clamp01(weight));
  for (std::size_t i = 0; i < emitters_.size(); i++) {
    if (!emitters_[i]) continue;
    engine::ParticleSystem& emitter = *emitters_[i];
    bool wasOn = from.*kEmitters[i].isEnabled, willBeOn = to.*kEmitters[i].isEnabled, runs = emitter.IsEmitting();
    // Rain that is off cannot fade out. It is off if the player has entered the town or left a house in the rain.
    if (!runs && (wasOn || !willBeOn)) continue;
    // If an earlier change is not complete, this one continues from the present number of particles.
    int before = runs ? emitter.maxParticles : 0;
    // With a limit of 200 and 80 particles left from an earlier change, a fade-in stays at 80
    // until the share passes it and reaches 100 at weight 0.5. A fade-out also stays at 80 at
    // first, as 200 - 50 is more, and is down to 50 at weight 0.75. So the number does not jump
    // when the direction turns.
    emitter.maxParticles = willBeOn ? std::max(before, share) : std::min(before, MaxPSParticles - share);
    // A fade-out keeps emitting until weight 1. The limit is set before this line, so an emitter
    // that starts does not use its old one.
    emitter.SetEmitting(IsWeatherWanted() && (willBeOn || weight < 1));
  }
}

void WeatherFXController::ClearFX() {
  // Removes what the emitters hold but leaves their emission switch alone, which is why Start
  // turns that off beforehand.
  for (auto& emitter : emitters_) {
    if (emitter) emitter->Clear();
  }
}
