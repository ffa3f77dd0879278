/*
 * Mixes two looks and copies one look into another. The two operations fit together: a mix starts
 * from a default setting and leaves its wind empty, and CopyFrom takes an empty wind or a missing
 * sky box to mean that the target keeps its own. So a mix can be copied over the present look at
 * each step of a fade without wiping these out.
 */
#include "game/world/sky/EnvironmentSetting.h"

#include "engine/render/materials/Material.h"
#include "engine/scene/Declare.h"

static const engine::DeclaresRecord<EnvironmentSetting> declaredEnvironmentSetting(
    "EnvironmentSetting", [](auto& type) {
      using Setting = EnvironmentSetting;
      type.Field("skyState", &Setting::skyState);
      type.Field("lightDirection", &Setting::lightDirection);
      type.Field("lightColor", &Setting::lightColor);
      type.Field("lightIntensity", &Setting::lightIntensity);
      type.Field("ambientSkyColor", &Setting::ambientSkyColor);
      type.Field("ambientEquatorColor", &Setting::ambientEquatorColor);
      type.Field("ambientGroundColor", &Setting::ambientGroundColor);
      type.Field("ambientIntensity", &Setting::ambientIntensity);
      type.Field("fogEnable", &Setting::fogEnable);
      type.Field("fogMode", &Setting::fogMode);
      type.Field("fogDensity", &Setting::fogDensity);
      type.Field("fogColor", &Setting::fogColor);
      type.Field("screenEffectColor", &Setting::screenEffectColor);
      type.Field("lampLuminance", &Setting::lampLuminance);
      type.Field("pointLightLuminance", &Setting::pointLightLuminance);
      type.Field("glowLuminance", &Setting::glowLuminance);
      type.Field("rainbowIntensity", &Setting::rainbowIntensity);
      type.Field("yardDiffuseColor", &Setting::yardDiffuseColor);
      type.Field("weatherFX", &Setting::weatherFX);
      type.Field("windStyles", &Setting::windStyles);
      type.Field("skyBoxAss", &Setting::skyBoxAss);
    });

namespace {

// If only one of the settings has fog, the fog keeps its colour, and its density grows from 0 or falls to 0.
void BlendFog(EnvironmentSetting& blend, const EnvironmentSetting& from, const EnvironmentSetting& to, float weight) {
  // The mix then keeps its defaults: no fog and a density of 0.
  if (!from.fogEnable && !to.fogEnable) return;
  const EnvironmentSetting& foggy = to.fogEnable ? to : from;
  // Fog that fades out stays enabled until weight 1, or it would vanish at the first step. Fog
  // that fades in is enabled from weight 0, where its density is still 0.
  blend.fogEnable = to.fogEnable || weight < 1;
  blend.fogMode = foggy.fogMode;
  // From no fog to a density of 0.04, weight 0.25 gives 0.01.
  blend.fogDensity = engine::Lerp(from.fogEnable ? from.fogDensity : 0, to.fogEnable ? to.fogDensity : 0, weight);
  blend.fogColor = from.fogEnable && to.fogEnable ? engine::Lerp(from.fogColor, to.fogColor, weight) : foggy.fogColor;
}

}  // namespace

EnvironmentSetting EnvironmentSetting::Blend(const EnvironmentSetting& from, const EnvironmentSetting& to,
                                             float weight) {
  using Setting = EnvironmentSetting;
  Setting blend;
  // Takes pointers to members and mixes those fields one after another, so a new field that should
  // fade must be added to one of the calls below.
  auto mix = [&](auto... fields) { ((blend.*fields = engine::Lerp(from.*fields, to.*fields, weight)), ...); };
  mix(&Setting::ambientSkyColor, &Setting::ambientEquatorColor, &Setting::ambientGroundColor,
      &Setting::ambientIntensity);
  mix(&Setting::lightDirection, &Setting::lightColor, &Setting::lightIntensity, &Setting::screenEffectColor);
  mix(&Setting::lampLuminance, &Setting::pointLightLuminance, &Setting::glowLuminance);
  mix(&Setting::rainbowIntensity, &Setting::yardDiffuseColor);
  BlendFog(blend, from, to, weight);
  // Weather and sky box cannot be mixed by number. They are the target's from weight 0 on, so a
  // new sky box appears at the first step of a fade.
  blend.weatherFX = to.weatherFX;
  blend.skyBoxAss = to.skyBoxAss;
  return blend;
}

void EnvironmentSetting::CopyFrom(const EnvironmentSetting& other) {
  // Working on a copy allows `other` to be this same object, as happens when the controller
  // applies its currentSetting again.
  EnvironmentSetting copy = other;
  copy.skyState = skyState;
  // Moving the own wind away does no harm, since the whole object is replaced at the end.
  if (copy.windStyles.empty()) copy.windStyles = std::move(windStyles);
  if (!copy.skyBoxAss) copy.skyBoxAss = skyBoxAss;
  *this = std::move(copy);
}
