#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class LetterData;

// Brings a letter into the town. (The beginning of it.)
class LetterController final : public OutdoorGridObjectController {
 public:
  std::shared_ptr<LetterData> Data;
  engine::Ref<PhysicalObject> Object;  // while it is loaded
};
