/*
 * Gathers the lights, glows and renderers of `target` once at the start, then lowers the render
 * queues of those renderers, leaving out the ones marked with TraitIgnoreSelectVFX.
 */
#include "game/world/markers/HouseYard.h"

#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/world/effects/VFXGlow.h"
#include "game/world/effects/VFXLight.h"
#include "game/world/traits/TraitIgnoreSelectVFX.h"

static const engine::Declares<HouseYard> declaredHouseYard("HouseYard",
                                                           [](auto& d) { d.Field("target", &HouseYard::target); });

void HouseYard::Start() {
  if (!target) return;
  for (auto* light : target->GetComponents<VFXLight>()) lights.push_back(light);
  for (auto* glow : target->GetComponents<VFXGlow>()) glows.push_back(glow);
  for (auto* renderer : target->GetComponentsInChildren<engine::Renderer>()) {
    if (!renderer->GetComponent<TraitIgnoreSelectVFX>()) renderers.push_back(renderer);
  }
  ElevateRenderQueue();
}

void HouseYard::ElevateRenderQueue() {
  constexpr int kFirstWithHoles = 2450;
  for (auto& renderer : renderers) {
    auto material = renderer ? renderer->Material() : nullptr;
    if (!material) continue;
    // Goes back to the material's own queue first, so that a second call does not lower an already
    // lowered value. A queue of 2000 becomes 1300, and one of 2450 becomes 1350.
    material->SetRenderQueue(-1);
    int queue = material->RenderQueue();
    material->SetRenderQueue(queue - (queue < kFirstWithHoles ? 700 : 1100));
  }
}
