/*
 * Opens or blocks the cells at the railroad crossing and turns its two barriers. The two methods
 * are independent: UpdateRailroad() does not move the barriers, and MoveCrossBar() does not change
 * isOpened.
 */
#include "game/world/ground/TrainStation.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/world/grid/PropGrids.h"
#include "game/world/grid/TraitPropFixture.h"

static const engine::Declares<TrainStation> declaredTrainStation("TrainStation", [](auto& type) {
  type.Field("railroadGrids", &TrainStation::railroadGrids);
  type.Field("leftAreaGrids", &TrainStation::leftAreaGrids);
  type.Field("needUnlockGrids", &TrainStation::needUnlockGrids);
  type.Field("crossBar1", &TrainStation::crossBar1);
  type.Field("crossBar2", &TrainStation::crossBar2);
});

// The fixture component is what blocks the cells, so it is enabled while the crossing is closed.
// Grids that are unset or have no fixture are passed over.
void TrainStation::UpdateRailroad(bool active) {
  isOpened = active;
  auto update = [active](const engine::Ref<PropGrids>& grids) {
    if (auto* fixture = grids ? grids->GetComponent<TraitPropFixture>() : nullptr) fixture->SetEnabled(!active);
  };
  update(railroadGrids);
  update(leftAreaGrids);
  for (const auto& grids : needUnlockGrids) update(grids);
}

engine::Routine TrainStation::MoveCrossBar(engine::Quaternion target1, engine::Quaternion target2) {
  if (!crossBar1 || !crossBar2) co_return;
  engine::Quaternion start1 = crossBar1->LocalRotation(), start2 = crossBar2->LocalRotation();
  // The start rotations are read once, so the turn is even. At 0.25 seconds a frame, the barriers
  // take four steps of a quarter each.
  for (float part = 0; part < 1;) {
    part += engine::Clock::DeltaTime();
    crossBar1->SetLocalRotation(engine::Slerp(start1, target1, part));
    crossBar2->SetLocalRotation(engine::Slerp(start2, target2, part));
    co_yield nullptr;
  }
}
