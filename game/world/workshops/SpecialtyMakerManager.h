#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <memory>

class SpecialtyMakerController;
class SpecialtyMakerData;

// The machines that make the town's specialties. (The beginning of it.)
class SpecialtyMakerManager final : public ManagerBase<SpecialtyMakerManager> {
 public:
  std::shared_ptr<SpecialtyMakerController> Spawn(const std::shared_ptr<SpecialtyMakerData>&) {
    engine::Pending("SpecialtyMakerManager.Spawn");
    return nullptr;
  }
  void Despawn(std::int64_t /*makerNo*/) { engine::Pending("SpecialtyMakerManager.Despawn"); }
  void ShowCompleteWidget(bool /*active*/) { engine::Pending("SpecialtyMakerManager.ShowCompleteWidget"); }
  // Points a visitor at one that could do with a hand.
  void ChangeCtrlState() { engine::Pending("SpecialtyMakerManager.ChangeCtrlState"); }
  void ApplyLuminance(float /*pointLightValue*/, float /*glowValue*/) {
    engine::Pending("SpecialtyMakerManager.ApplyLuminance");
  }

  KVList<std::int64_t, std::shared_ptr<SpecialtyMakerController>> Ctrls;
};
