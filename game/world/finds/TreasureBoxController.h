#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/OutdoorGridObjectController.h"

// Brings a treasure box into the town. (The beginning of it.)
class TreasureBoxController final : public OutdoorGridObjectController {
 public:
  // The box is empty or its time is over: it goes.
  void OnPickUpTreasure() { engine::Pending("TreasureBoxController.OnPickUpTreasure"); }
};
