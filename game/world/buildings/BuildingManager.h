#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <memory>

class OutdoorGridObjectController;
class BuildingData;
class PhysicalObject;
struct InstanceID;

// The buildings of the town that is shown. (The beginning of it.)
class BuildingManager final : public ManagerBase<BuildingManager> {
 public:
  std::shared_ptr<OutdoorGridObjectController> Spawn(const std::shared_ptr<BuildingData>&) {
    engine::Pending("BuildingManager.Spawn");
    return nullptr;
  }
  // The house as it stands in the town; nothing when there is none.
  PhysicalObject* FindHouse() const;
  PhysicalObject* FindObject(const InstanceID& /*buildingID*/) const {
    engine::Pending("BuildingManager.FindObject");
    return nullptr;
  }
  void ApplyLuminance(float /*pointLightValue*/, float /*glowValue*/) { engine::Pending("BuildingManager.ApplyLuminance"); }
};
