#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <memory>

class OutdoorGridObjectController;
class NamePlateData;

// The plates with the names of players and places. (The beginning of it.)
class NamePlateManager final : public ManagerBase<NamePlateManager> {
 public:
  std::shared_ptr<OutdoorGridObjectController> Spawn(const std::shared_ptr<NamePlateData>&) {
    engine::Pending("NamePlateManager.Spawn");
    return nullptr;
  }
};
