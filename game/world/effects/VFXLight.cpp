/*
 * Scales lamps by a shared ratio, each against its own full intensity. ForEachLight() visits the
 * single light first and then the list, skipping empty references. An owner or the ground's
 * LuminanceForPointLight drives UpdateRatio(), which passes changes on to UpdateLight().
 */
#include "game/world/effects/VFXLight.h"

#include "engine/render/light/Light.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"

static const engine::DeclaresRecord<VFXLight::VFXLightSetting> declaredVFXLightSetting(
    "VFXLightSetting", [](auto& type) {
      type.Field("light", &VFXLight::VFXLightSetting::light);
      type.Field("intensity", &VFXLight::VFXLightSetting::intensity);
    });

static const engine::Declares<VFXLight> declaredVFXLight("VFXLight", [](auto& type) {
  type.Field("light", &VFXLight::light);
  type.Field("intensity", &VFXLight::intensity);
  type.Field("lights", &VFXLight::lights);
  type.Field("ratio", &VFXLight::ratio);
  type.Field("attachToGround", &VFXLight::attachToGround);
});

template <class Action>
void VFXLight::ForEachLight(Action action) {
  if (light) action(*light, intensity);
  for (const auto& each : lights) {
    if (each.light) action(*each.light, each.intensity);
  }
}

void VFXLight::Start() {
  if (!attachToGround) return UpdateLight();
  if (Ground* ground = GameManager::Scene->GetGround()) {
    ground->LuminanceForPointLight.Subscribe([this](float luminance) { UpdateRatio(luminance); }).EndWith(this);
  }
}

void VFXLight::UpdateRatio(float newRatio) {
  if (newRatio == currentRatio_) return;
  ratio = newRatio;
  UpdateLight();
}

void VFXLight::UpdateLight() {
  ForEachLight([this](engine::Light& lamp, float full) {
    // A ratio of 0.5 turns a full intensity of 3 into 1.5, and a ratio of 1.4 counts as 1.
    lamp.intensity = engine::Clamp01(ratio) * full;
    lamp.SetEnabled(ratio != 0);
  });
  // Recorded here rather than in UpdateRatio(), so that a direct UpdateLight() is remembered too.
  currentRatio_ = ratio;
}

void VFXLight::Switch(bool on) {
  ForEachLight([on](engine::Light& lamp, float) { lamp.SetEnabled(on); });
}
