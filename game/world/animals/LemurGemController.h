#pragma once

#include "game/world/objects/ObjectController.h"
#include "game/world/objects/PhysicalObject.h"

// One gem that the lemur has hidden. (The beginning of it.)
class LemurGemController final : public ObjectController {
 public:
  engine::Ref<PhysicalObject> Object;
};
