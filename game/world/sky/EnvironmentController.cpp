/*
 * Turns a preset, or a mix of looks, into lighting, fog, sun, weather, wind and lamps. Applying
 * and blending both lead to UpdateEnvironment, which copies the look into currentSetting before
 * the helpers read it from there. Wind is applied separately, because a mix carries none. A blend
 * is a series of calls: the one with weight 0 stores currentSetting in blendStart_, and the later
 * ones mix from that fixed start towards the target preset.
 */
#include "game/world/sky/EnvironmentController.h"

#include "engine/platform/log/Log.h"
#include "engine/render/light/Light.h"
#include "engine/render/materials/Material.h"
#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/core/GameManager.h"
#include "game/core/QualityController.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/town/LandMetaData.h"
#include "game/data/town/TownData.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/ground/Ground.h"
#include "game/world/ground/GroundDeco.h"
#include "game/world/ground/Train.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/rooms/InteriorManager.h"
#include "game/world/workshops/FacilityManager.h"
#include "game/world/workshops/FactoryManager.h"
#include "game/world/workshops/SpecialtyMakerManager.h"

#include <algorithm>

static const engine::Declares<EnvironmentController> declaredEnvironmentController(
    "EnvironmentController", [](auto& type) {
      type.Field("light", &EnvironmentController::light);
      type.Field("dynamicSkyEnabled", &EnvironmentController::dynamicSkyEnabled);
      type.Field("keepUpdate", &EnvironmentController::keepUpdate);
      type.Field("currentSetting", &EnvironmentController::currentSetting);
      type.Field("presets", &EnvironmentController::presets);
    });

void EnvironmentController::Awake() {
  cachedWeatherCtrl_ = GetComponent<WeatherFXController>();
  cachedWindCtrl_ = GetComponent<WindController>();
  updateNow = false;
}

void EnvironmentController::Update() {
  if (updateNow) ForceUpdate();
}

void EnvironmentController::ForceUpdate() {
  ApplyEnvironment();
  // This must come after ApplyEnvironment, because UpdateEnvironment clears the flag. It also
  // clears the flag when a missing preset kept UpdateEnvironment from being reached.
  updateNow = keepUpdate;
}

const EnvironmentSetting* EnvironmentController::GetEnvironmentSetting(E_SKY_STATE state) const {
  // If two presets have the same state, the first one wins. The pointer that is returned points
  // into `presets`, so it must not be kept across a change of that vector.
  auto found = std::ranges::find(presets, state, &EnvironmentSetting::skyState);
  return found == presets.end() ? nullptr : &*found;
}

const EnvironmentSetting* EnvironmentController::FindOrComplain(E_SKY_STATE state) const {
  const EnvironmentSetting* preset = GetEnvironmentSetting(state);
  if (!preset) engine::LogWarning("[EnvironmentController] There is no preset for the sky {}", ToString(state));
  return preset;
}

void EnvironmentController::ApplyEnvironment(E_SKY_STATE state) {
  // The state is recorded even if it has no preset. SkyManager reads it to tell the weather and
  // whether it is night.
  currentPreset = state;
  if (const EnvironmentSetting* preset = FindOrComplain(state)) {
    UpdateEnvironment(*preset, false);
    UpdateWind(*preset);
    // Taken from currentSetting and not from the preset, because CopyFrom may have kept the
    // earlier wind or sky box.
    blendStart_ = currentSetting;
  }
}

void EnvironmentController::ApplyEnvironment() {
  // Without a state, the values now in currentSetting are applied, for example after they were
  // edited directly.
  if (currentPreset != E_SKY_STATE::None) return ApplyEnvironment(currentPreset);
  UpdateEnvironment(currentSetting, false);
  UpdateWind(currentSetting);
}

void EnvironmentController::BlendEnvironment(E_SKY_STATE fromState, E_SKY_STATE toState, float weight) {
  currentPreset = toState;
  // A blend calls this again and again, so a missing preset is reported at weight 0 alone and not
  // at each step.
  const EnvironmentSetting* to = weight == 0 ? FindOrComplain(toState) : GetEnvironmentSetting(toState);
  if (!to) return;
  const EnvironmentSetting* from = GetEnvironmentSetting(fromState);
  // With the target on both sides, BlendWeather leaves particles that are not running switched
  // off.
  if (!from) from = to;

  // Both steps belong to the start of a change. The look must be stored before UpdateEnvironment
  // overwrites currentSetting; storing it at later steps too would mix from an already mixed look
  // and distort the fade.
  if (weight == 0) {
    UpdateWind(*to);
    blendStart_ = currentSetting;
  }
  if (cachedWeatherCtrl_) cachedWeatherCtrl_->BlendWeather(from->weatherFX, to->weatherFX, weight);
  // The weather is skipped because BlendWeather has just set the particles. ApplyWeather would
  // stop the rain, snow and sakura that are fading.
  UpdateEnvironment(EnvironmentSetting::Blend(blendStart_, *to, weight), true);
}

void EnvironmentController::UpdateWind(const EnvironmentSetting& setting) {
  if (cachedWindCtrl_) cachedWindCtrl_->ApplyWindStyles(setting.windStyles);
}

void EnvironmentController::UpdateEnvironment(const EnvironmentSetting& setting, bool skipWeather) {
  // This has to be first: the three helpers below take no setting and read currentSetting.
  currentSetting.CopyFrom(setting);
  UpdateLighting();
  if (!skipWeather) UpdateWeather();
  if (GameManager::IsTownActive()) UpdateLamps();
  updateNow = false;
}

// Returns the colour that tints the ground and the water of an NFT land. It depends on the land's main environment.
static engine::Color TintOfLand() {
  constexpr struct {
    std::string_view environment;
    engine::Color tint;
  } kTints[] = {{"Inferno", {1.25f, 0.82f, 0.62f}},    {"Aquarium", {0.72f, 0.95f, 1.25f}},
                {"Green Queen", {0.85f, 1.15f, 0.8f}}, {"Plasma", {1.12f, 1.05f, 0.7f}},
                {"Gaia", {1.1f, 0.95f, 0.8f}},         {"Black Stardust", {0.85f, 0.75f, 1.15f}},
                {"Saint Flare", {1.2f, 1.18f, 1.08f}}};
  const auto& town = DataManager::Instance().Town;
  if (!town || !town->IsNftLand() || !DataManager::Instance().IsOutdoor()) return engine::Color::White();
  std::string environment = LandMetaData::Get(town->GetTownLandData(), "EnvironmentMain");
  for (const auto& row : kTints) {
    // Names must match exactly, including case. A land whose environment is not in the table gets
    // white.
    if (row.environment == environment) return row.tint;
  }
  return engine::Color::White();
}

void EnvironmentController::UpdateLighting() const {
  const EnvironmentSetting& setting = currentSetting;
  const auto& quality = GameManager::Scene->QualityController;
  engine::Surroundings& around = engine::Surroundings::Current();
  around.skyLight = setting.ambientSkyColor;
  around.equatorLight = setting.ambientEquatorColor;
  around.groundLight = setting.ambientGroundColor;
  around.landTint = TintOfLand();
  // Fog needs the consent of both the preset and the quality settings. Without a quality
  // controller, the preset decides alone.
  around.hasFog = setting.fogEnable && (!quality || quality->currentSetting.enableFog);
  around.fog = setting.fogMode;
  around.fogDensity = setting.fogDensity;
  around.fogColor = setting.fogColor;
  // A look without a sky box leaves the present one in place.
  if (setting.skyBoxAss) around.sky = setting.skyBoxAss;

  if (light) {
    light->object->SetLocalAngles(setting.lightDirection);
    light->color = setting.lightColor;
    light->intensity = setting.lightIntensity;
  }
  engine::Material::SetGlobal("_LampLuminance", setting.lampLuminance);
}

void EnvironmentController::UpdateWeather() const {
  if (!cachedWeatherCtrl_) return;
  // The first call sets the weather to None and clears the emitters. The second then applies an
  // empty setting, which switches off their emission.
  if (GameConfig::CurrentSetting::HideWeatherEffect) {
    cachedWeatherCtrl_->ApplyWeather(E_WEATHER_FX::None);
    cachedWeatherCtrl_->ApplyWeather();
  } else {
    cachedWeatherCtrl_->ApplyWeather(currentSetting.weatherFX);
  }
}

void EnvironmentController::UpdateLamps() const {
  // Calls ApplyLuminance on the arguments from left to right. Their types may differ, as long as
  // each has a method that takes these two values.
  auto lightUp = [this](auto&... owners) {
    (owners.ApplyLuminance(currentSetting.pointLightLuminance, currentSetting.glowLuminance), ...);
  };
  CachedSceneObjects& scene = *GameManager::Scene;
  if (DataManager::Instance().IsOutdoor()) {
    if (scene.GetGround()) lightUp(*scene.GetGround());
    // The ground decoration takes the strength of the rainbow instead of the two lamp values, so
    // it cannot go through lightUp.
    if (scene.GetGroundDeco()) scene.GetGroundDeco()->ApplyLuminance(currentSetting.rainbowIntensity);
    lightUp(BuildingManager::Instance(), FieldDecoManager::Instance(), SpecialtyMakerManager::Instance(),
            FactoryManager::Instance(), FacilityManager::Instance(), RanchManager::Instance());
  } else {
    lightUp(InteriorManager::Instance());
    InteriorManager::Instance().ApplyYardDiffuseColor(currentSetting.yardDiffuseColor);
  }
  // Avatars are lit both outdoors and indoors.
  lightUp(AvatarManager::Instance());
  if (scene.Train) lightUp(*scene.Train);
}
