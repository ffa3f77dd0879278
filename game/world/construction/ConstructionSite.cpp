/*
 * Raises the part "DRT" of a scaffold to ground level frame by frame, then swaps the scaffold for
 * the bought thing. StartRise() marks the grid, adds dust and starts the routine, which ends in
 * EndDirecting(). That clears up, hands back to the controller and releases the scaffold, in this
 * order.
 */
#include "game/world/construction/ConstructionSite.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/core/pools/PooledObjects.h"
#include "game/foundation/scene/Discard.h"
#include "game/world/construction/Construction.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/grid/PropFootprint.h"

#include <algorithm>

void ConstructionSite::StartRise(float depth, std::string dustEffect) {
  if (!object->IsActive()) return EndDirecting();
  if (auto* footprint = GetComponent<PropFootprint>())
    marks_ = GridSystem::Instance().SetOccupied(isOutdoor, *footprint);
  dust_ = Construction::SpawnEffect(dustEffect, object->Position());
  isAnimating_ = true;
  StartRoutine(RiseFromUnderground(depth));
}

engine::Routine ConstructionSite::RiseFromUnderground(float depth) {
  engine::Ref<engine::SceneObject> body = object->Find("DRT");
  float height = -depth;
  Construction::SetLocalHeight(body.Get(), height);
  co_yield Prepare();

  // The part climbs one unit per second: a depth of 2 starts at -2 and takes about two seconds.
  // The cap at 0 makes the last step land exactly on the ground and ends the loop.
  while (height < 0) {
    height = std::min(height + engine::Clock::DeltaTime(), 0.0f);
    Construction::SetLocalHeight(body.Get(), height);
    if (body) OnRisen(body->Position().y);
    co_yield nullptr;
  }
  EndDirecting();
}

void ConstructionSite::OnEnable() {
  if (isAnimating_) EndDirecting();
}

void ConstructionSite::OnDisable() { Discard(dust_); }

void ConstructionSite::EndDirecting() {
  ClearAway();
  HandBack();
  Dismantle();
}

void ConstructionSite::ClearAway() {
  isAnimating_ = false;
  StopAllRoutines();
  Discard(dust_);
  // Empties marks_ before the call, so the second pass through here from Dismantle() cannot free
  // cells that were taken in the meantime, for example during HandBack().
  if (!marks_.empty()) GridSystem::Instance().UnsetOccupied(isOutdoor, std::exchange(marks_, {}));
}

void ConstructionSite::Dismantle() {
  // Sets the flag while testing it, so that the scaffold is released only once.
  if (std::exchange(isDismantled_, true)) return;
  ClearAway();
  if (engine::SceneObject* body = object->Find("DRT")) body->SetLocalPosition({});
  // Removes this component, so that the next user of the pooled scaffold gets it without.
  engine::SceneObject::Destroy(this);
  ReleaseScaffold(object);
}

void ConstructionSite::ReleaseScaffold(engine::SceneObject* scaffold) {
  ResourceHelper::DestroyScaffolding(refId, scaffold);
}
