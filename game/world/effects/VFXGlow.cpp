/*
 * Applies one ratio to a set of glow renderers, as their _Alpha and as whether they are enabled.
 * The ratio comes in through UpdateRatio(), called by an owner or by the ground's
 * LuminanceForGlowVfx, and UpdateGlowEffect() writes it out. TurnOn() and TurnOff() change the
 * enabled flag alone.
 */
#include "game/world/effects/VFXGlow.h"

#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"

static const engine::Declares<VFXGlow> declaredVFXGlow("VFXGlow", [](auto& type) {
  type.Field("glow", &VFXGlow::glow);
  type.Field("glows", &VFXGlow::glows);
  type.Field("ratio", &VFXGlow::ratio);
  type.Field("attachToGround", &VFXGlow::attachToGround);
});

template <class Action>
void VFXGlow::ForEachGlow(Action action) {
  if (glow) action(*glow);
  for (const auto& each : glows) {
    if (each) action(*each);
  }
}

void VFXGlow::Start() {
  if (!attachToGround) return UpdateGlowEffect();
  if (Ground* ground = GameManager::Scene->GetGround()) {
    ground->LuminanceForGlowVfx.Subscribe([this](float luminance) { UpdateRatio(luminance); }).EndWith(this);
  }
}

void VFXGlow::UpdateRatio(float newRatio) {
  // currentRatio_ begins at -1, so a first ratio of 0 still gets through and disables the
  // renderers.
  if (newRatio == currentRatio_) return;
  ratio = newRatio;
  UpdateGlowEffect();
}

void VFXGlow::UpdateGlowEffect() {
  ForEachGlow([this](engine::Renderer& renderer) {
    renderer.SetEnabled(ratio != 0);
    if (auto material = renderer.Material()) material->Set("_Alpha", ratio);
  });
  currentRatio_ = ratio;
}

void VFXGlow::Switch(bool on) {
  // ratio and currentRatio_ stay as they are, so UpdateRatio() with the same ratio leaves this
  // switch in force.
  ForEachGlow([on](engine::Renderer& renderer) { renderer.SetEnabled(on); });
}
