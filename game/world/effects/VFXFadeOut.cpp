/*
 * Fades a renderer by lowering its material's _Alpha to 0. Awake() keeps the shared material,
 * StartVFX() builds a transparent one from it where the table has a match and starts the Vanish()
 * routine, and EndVFX() stops the routine and puts the kept material back. If Awake() found no
 * material, neither changes the renderer.
 */
#include "game/world/effects/VFXFadeOut.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"

static const engine::Declares<VFXFadeOut> declaredVFXFadeOut("VFXFadeOut");

namespace {

// Part of the original shader's name, and the shader to fade with.
constexpr std::pair<std::string_view, std::string_view> kVanishingShaders[] = {
    {"Prop", "Custom/Prop - Transparent"},
    {"Tree", "Custom/Tree - Transparent"},
};

engine::Routine Vanish(std::shared_ptr<engine::Material> material, float seconds) {
  double start = engine::Clock::Time();
  for (float gone = 0; gone < 1;) {
    // With 2 seconds, 0.5 seconds after the start give gone 0.25 and _Alpha 0.75. Zero or less
    // skips the division and ends the fade in one step.
    gone = seconds > 0 ? engine::Clamp01(static_cast<float>(engine::Clock::Time() - start) / seconds) : 1;
    material->Set("_Alpha", 1 - gone);
    co_yield nullptr;
  }
}

}  // namespace

void VFXFadeOut::Awake() {
  if (auto* renderer = GetComponent<engine::Renderer>()) originalMaterial_ = renderer->SharedMaterial();
}

void VFXFadeOut::StartVFX(float seconds) {
  auto* renderer = GetComponent<engine::Renderer>();
  if (!renderer || !originalMaterial_) return;
  for (auto [original, vanishing] : kVanishingShaders) {
    if (originalMaterial_->Shader().find(original) == std::string::npos) continue;
    auto material = std::make_shared<engine::Material>(std::string(vanishing));
    material->CopyValues(*originalMaterial_);
    renderer->SetMaterial(material);
    break;
  }
  StopAllRoutines();
  // With no match in the table, the renderer's present material is faded with its own shader.
  if (auto material = renderer->Material()) StartRoutine(Vanish(material, seconds));
}

void VFXFadeOut::EndVFX() {
  StopAllRoutines();
  auto* renderer = GetComponent<engine::Renderer>();
  if (renderer && originalMaterial_) renderer->SetSharedMaterial(originalMaterial_);
}
