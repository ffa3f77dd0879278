#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

// That letter, as it is seen. (The beginning of it.)
class LetterAdvertObject final : public PhysicalObject {
 public:
  void DisappearAndDestroy() { engine::Pending("LetterAdvertObject.DisappearAndDestroy"); }
};

// Brings the letter that an advert pays for into the town. (The beginning of it.)
class LetterAdvertController final : public OutdoorGridObjectController {
 public:
  engine::Ref<LetterAdvertObject> Object;  // while it is loaded
};
