#pragma once

#include "engine/scene/Ref.h"
#include "game/world/objects/ObjectController.h"
#include "game/world/objects/PhysicalObject.h"

// Brings a brand's pet into the town. (The beginning of it.)
class BrandPetController final : public ObjectController {
 public:
  engine::Ref<PhysicalObject> Object;  // while it is loaded
};
