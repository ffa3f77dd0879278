/*
 * Fades an object's materials out while hide is set and back in when it is not. Update() runs one
 * fade step per frame; FadeOut() first switches to the Transparent shader, and FadeIn() returns to
 * the Opaque one when alpha is full again. Materials marked in ignores_ keep their shader and
 * still get the alpha.
 */
#include "game/world/effects/VFXTransparent.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/world/effects/ShaderNames.h"

#include <algorithm>

static const engine::Declares<VFXTransparent> declaredVFXTransparent("VFXTransparent", [](auto& type) {
  type.Field("Opaque", &VFXTransparent::Opaque);
  type.Field("Transparent", &VFXTransparent::Transparent);
});

void VFXTransparent::OnEnable() {
  constexpr int kCutoutQueue = 2450;
  hide = false;
  // Comes before ignores_ is rebuilt, so shaders swapped in an earlier run are restored by the
  // list they were swapped with.
  SetState(STATE::E_OPAQUE);
  ignores_.clear();
  if (auto* renderer = GetComponent<engine::Renderer>()) {
    for (auto& material : renderer->sharedMaterials) {
      // A queue of 2000 gives false; 2450 or 3000 gives true, and the material keeps its shader.
      if (material) ignores_.push_back(material->RenderQueue() >= kCutoutQueue);
    }
  }
}

void VFXTransparent::SetState(STATE newState) {
  if (std::exchange(state, newState) == newState) return;
  if (newState == STATE::E_TRANSPARENT) {
    if (!Transparent.empty()) SetShader(Transparent);
  } else if (!Opaque.empty()) {
    SetShader(Opaque);
    alpha = maxAlphaValue;
    for (auto& material : Materials()) material->Set("_Alpha", alpha);
  }
}

void VFXTransparent::SetShader(const std::string& shader) {
  auto materials = Materials();
  for (std::size_t piece = 0; piece < materials.size(); piece++) {
    if (!IsIgnored(piece)) materials[piece]->SetShader(shader);
  }
}

void VFXTransparent::Update() {
  if (!renderer_ || (hide && IsSelected())) return;
  hide ? FadeOut() : FadeIn();
  if (CheckAutoUnhide(VanishesAtOnce() ? 2 * HiddenPeriod : HiddenPeriod)) hide = false;
}

void VFXTransparent::FadeOut() {
  SetState(STATE::E_TRANSPARENT);
  if (alpha <= minAlphaValue) return;
  // In a frame of 0.02 seconds the extra 90 takes 1.8 more off alpha, which then stops at
  // minAlphaValue.
  float speed = VanishesAtOnce() ? changeSpeed + 90 : changeSpeed;
  alpha = std::max(alpha - speed * engine::Clock::DeltaTime(), minAlphaValue);
  auto materials = Materials();
  for (std::size_t piece = 0; piece < materials.size(); piece++) {
    materials[piece]->Set("_Alpha", alpha);
    if (!IsIgnored(piece)) materials[piece]->Set("_Cutoff", Cutoff());
  }
}

void VFXTransparent::FadeIn() {
  if (alpha >= maxAlphaValue) return;
  alpha += engine::Clock::DeltaTime();
  // A toon shader jumps to full alpha in one step; others gain 1 per second.
  if (Opaque.starts_with(ShaderNames::kToon) || alpha >= maxAlphaValue) {
    alpha = maxAlphaValue;
    SetState(STATE::E_OPAQUE);
  }
  for (auto& material : Materials()) material->Set("_Alpha", alpha);
}
