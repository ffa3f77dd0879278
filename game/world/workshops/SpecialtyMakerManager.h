#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class SpecialtyMakerController;
class SpecialtyMakerData;

// The specialty makers of the town that is shown. The one that is being placed stands under number 0 until the server
// has given it one of its own.
class SpecialtyMakerManager final : public ManagerBase<SpecialtyMakerManager> {
 public:
  SpecialtyMakerManager();

  std::shared_ptr<SpecialtyMakerController> Spawn(const std::shared_ptr<SpecialtyMakerData>& data);
  void Despawn(std::int64_t makerNo);

  // Points a visitor at one that could do with a hand.
  void ChangeCtrlState();
  void ApplyLuminance(float pointLightValue, float glowValue);
  void ShowCompleteWidget(bool active);

  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<SpecialtyMakerController>> Ctrls;
};
