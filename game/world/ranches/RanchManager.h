#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class RanchData;
class RanchController;

// The ranches of the town that is shown. (The beginning of it.)
class RanchManager final : public ManagerBase<RanchManager> {
 public:
  std::shared_ptr<RanchController> Spawn(const std::shared_ptr<RanchData>&) {
    engine::Pending("RanchManager.Spawn");
    return nullptr;
  }
  // Those of ranches far away come late; the animals need them now.
  void EnsureModelLoaded() { engine::Pending("RanchManager.EnsureModelLoaded"); }
  void ApplyLuminance(float /*pointLightValue*/, float /*glowValue*/) {
    engine::Pending("RanchManager.ApplyLuminance");
  }

  KVList<std::int64_t, std::shared_ptr<RanchController>> Ctrls;
};
