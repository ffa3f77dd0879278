#pragma once

#include "engine/math/Quaternion.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <vector>

class PropGrids;

// The railroad crossing. Until it opens, the rails and the land behind them are blocked cells.
class TrainStation final : public engine::Component {
 public:
  void UpdateRailroad(bool active);
  // Turns the two barriers, in a second.
  engine::Routine MoveCrossBar(engine::Quaternion target1, engine::Quaternion target2);

  engine::Ref<PropGrids> railroadGrids, leftAreaGrids;
  std::vector<engine::Ref<PropGrids>> needUnlockGrids;
  engine::Ref<engine::SceneObject> crossBar1, crossBar2;
  bool isOpened = false;
};
