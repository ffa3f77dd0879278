#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class PackageData;

// Brings a parcel into the town. (The beginning of it.)
class PackageController final : public OutdoorGridObjectController {
 public:
  std::shared_ptr<PackageData> Data;
  engine::Ref<PhysicalObject> Object;  // while it is loaded
};
