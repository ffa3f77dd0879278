#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class FieldPetData;

// That pet, as it is seen. (The beginning of it.)
class FieldPetObject final : public PhysicalObject {
 public:
  void PlayTamingFX() { engine::Pending("FieldPetObject.PlayTamingFX"); }
};

// Brings a pet that lives in the fields into the town. (The beginning of it.)
class FieldPetController final : public ObjectController {
 public:
  std::shared_ptr<FieldPetData> Data;
  engine::Ref<FieldPetObject> Object;  // while it is loaded
};
