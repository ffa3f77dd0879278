#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class FactoryData;
class FactoryController;

// The factories of the town that is shown. (The beginning of it.)
class FactoryManager final : public ManagerBase<FactoryManager> {
 public:
  std::shared_ptr<FactoryController> Spawn(const std::shared_ptr<FactoryData>&) {
    engine::Pending("FactoryManager.Spawn");
    return nullptr;
  }
  void ApplyLuminance(float /*pointLightValue*/, float /*glowValue*/) {
    engine::Pending("FactoryManager.ApplyLuminance");
  }

  KVList<std::int64_t, std::shared_ptr<FactoryController>> Ctrls;
};
