/*
 * Runs one endless routine while the component is enabled: it counts UpdataTime down frame by
 * frame, spawns Effect at a random place under the object, and destroys it after 1.4 seconds.
 */
#include "game/world/effects/ShowPoolEffect.h"

#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/core/assets/ResourceHelper.h"

static const engine::Declares<ShowPoolEffect> declaredShowPoolEffect("ShowPoolEffect", [](auto& type) {
  type.Field("ScopeX", &ShowPoolEffect::ScopeX);
  type.Field("ScopeZ", &ShowPoolEffect::ScopeZ);
  type.Field("IntervalTime", &ShowPoolEffect::IntervalTime);
  type.Field("UpdataTime", &ShowPoolEffect::UpdataTime);
  type.Field("Effect", &ShowPoolEffect::Effect);
});

void ShowPoolEffect::OnDisable() {
  StopAllRoutines();
  // A routine stopped during its 1.4 second wait no longer reaches its own Destroy().
  if (shown_) shown_->Destroy();
}

engine::Routine ShowPoolEffect::ShowAgainAndAgain() {
  auto draw = [](engine::Vector2 range) { return engine::RandomRange(range.x, range.y); };
  while (true) {
    while ((UpdataTime -= engine::Clock::DeltaTime()) > 0.03f) co_yield nullptr;
    // The new wait starts counting after the effect is gone, so an interval of 3 puts about 4.4
    // seconds between two starts.
    UpdataTime = draw(IntervalTime);
    engine::Vector3 place{draw(ScopeX), 0, draw(ScopeZ)};
    shown_ = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, Effect, object);
    if (shown_) shown_->SetLocalPosition(place);
    co_yield engine::WaitForSeconds(1.4);
    if (shown_) shown_->Destroy();
  }
}
