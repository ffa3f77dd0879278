/*
 * Fades a rainbow by the product of two factors: `ratio`, which is set from outside, and a
 * directional part that Update() derives from the town camera's view. The directional part is only
 * computed while the renderer is enabled and a target is set. Otherwise Update() waits until
 * `ratio` differs from the value last applied, and UpdateAlpha() then enables or disables the
 * renderer.
 */
#include "game/world/traits/TraitRainbow.h"

#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/foundation/curves/Curves.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"

static const engine::Declares<TraitRainbow> declaredTraitRainbow("TraitRainbow", [](auto& type) {
  type.Field("rainbow", &TraitRainbow::rainbow);
  type.Field("target", &TraitRainbow::target);
  type.Field("tweenType", &TraitRainbow::tweenType);
});

void TraitRainbow::UpdateAlpha() {
  // Stored even without a renderer, so that Update() does not call this again for the same ratio.
  currentRatio_ = ratio;
  if (!rainbow) return;
  rainbow->SetEnabled(ratio != 0);
  if (auto material = rainbow->Material()) material->Set("_Alpha", directionalAlpha_ * currentRatio_);
}

void TraitRainbow::Update() {
  if (!GameManager::IsTownActive()) return;
  if (!rainbow || !rainbow->IsEnabled() || !target) {
    if (ratio != currentRatio_) UpdateAlpha();
    return;
  }

  const auto& camera = GameManager::Scene->TownCamera;
  if (!camera) return;
  engine::Vector2 view = MathFunctions::GetLogicPosByPhysicPos(camera->Forward()).Normalized();
  engine::Vector2 along = MathFunctions::GetLogicPosByPhysicPos(target->Forward()).Normalized();
  // A view along the target's direction, either way, gives a dot product of 1 or -1 and thus 0; a
  // view straight across gives 0 and thus 1.
  directionalAlpha_ =
      MathFunctions::TweenCurve(tweenType, 0, 1, engine::Clamp01(1 - std::abs(engine::Dot(view, along))));
  UpdateAlpha();
}
