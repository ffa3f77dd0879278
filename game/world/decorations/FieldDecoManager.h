#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <memory>

class OutdoorGridObjectController;
class ArtifactData;

class FieldDecoController;

// The decorations that players have put up outdoors. (The beginning of it.)
class FieldDecoManager final : public ManagerBase<FieldDecoManager> {
 public:
  std::shared_ptr<OutdoorGridObjectController> Spawn(const std::shared_ptr<ArtifactData>&) {
    engine::Pending("FieldDecoManager.Spawn");
    return nullptr;
  }
  void ApplyLuminance(float /*pointLightValue*/, float /*glowValue*/) {
    engine::Pending("FieldDecoManager.ApplyLuminance");
  }

  KVList<std::int64_t, std::shared_ptr<FieldDecoController>> Ctrls;
};
