#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class ShellfishData;

// Brings a shellfish to the beach. (The beginning of it.)
class ShellfishController final : public OutdoorGridObjectController {
 public:
  void OnPickUpBeach() { engine::Pending("ShellfishController.OnPickUpBeach"); }

  std::shared_ptr<ShellfishData> Data;
  engine::Ref<PhysicalObject> Object;  // while it is loaded
};
