#pragma once

#include "engine/math/Quaternion.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <vector>

class PropGrids;

// The railroad crossing. Until it opens, the cells of the rails and of the land behind them are blocked.
class TrainStation final : public engine::Component {
 public:
  void UpdateRailroad(bool active);
  // Turns the two barriers within a second.
  engine::Routine MoveCrossBar(engine::Quaternion target1, engine::Quaternion target2);

  engine::Ref<PropGrids> railroadGrids, leftAreaGrids;
  std::vector<engine::Ref<PropGrids>> needUnlockGrids;
  engine::Ref<engine::SceneObject> crossBar1, crossBar2;
  bool isOpened = false;
};
