#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Ref.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class FarmData;

// Brings a farm plot into the town, with what grows on it. (The beginning of it.)
class FarmController final : public OutdoorGridObjectController {
 public:
  void WateringCrop(float) { engine::Pending("FarmController.WateringCrop"); }
  void PlayHarvestEffect() { engine::Pending("FarmController.PlayHarvestEffect"); }

  std::shared_ptr<FarmData> Data;
  engine::Ref<PhysicalObject> Object;  // while it is loaded
  engine::Ref<PhysicalObject> Crop;    // while something grows
};
