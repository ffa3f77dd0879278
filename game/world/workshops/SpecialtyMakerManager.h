#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <memory>

class OutdoorGridObjectController;
class SpecialtyMakerData;

// The machines that make the town's specialties. (The beginning of it.)
class SpecialtyMakerManager final : public ManagerBase<SpecialtyMakerManager> {
 public:
  std::shared_ptr<OutdoorGridObjectController> Spawn(const std::shared_ptr<SpecialtyMakerData>&) {
    engine::Pending("SpecialtyMakerManager.Spawn");
    return nullptr;
  }
  // Points a visitor at one that could do with a hand.
  void ChangeCtrlState() { engine::Pending("SpecialtyMakerManager.ChangeCtrlState"); }
  void ApplyLuminance(float /*pointLightValue*/, float /*glowValue*/) {
    engine::Pending("SpecialtyMakerManager.ApplyLuminance");
  }
};
