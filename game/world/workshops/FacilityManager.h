#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <memory>

class OutdoorGridObjectController;
class FacilityData;

class FacilityController;

// The public facilities of the town that is shown. (The beginning of it.)
class FacilityManager final : public ManagerBase<FacilityManager> {
 public:
  std::shared_ptr<OutdoorGridObjectController> Spawn(const std::shared_ptr<FacilityData>&) {
    engine::Pending("FacilityManager.Spawn");
    return nullptr;
  }

  KVList<std::int64_t, std::shared_ptr<FacilityController>> Ctrls;
};
