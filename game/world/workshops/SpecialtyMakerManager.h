#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class SpecialtyMakerController;
class SpecialtyMakerData;

// The specialty makers of the town that is shown. The one that the player is placing has number 0 until the server
// gives it a number.
class SpecialtyMakerManager final : public ManagerBase<SpecialtyMakerManager> {
 public:
  SpecialtyMakerManager();

  std::shared_ptr<SpecialtyMakerController> Spawn(const std::shared_ptr<SpecialtyMakerData>& data);
  void Despawn(std::int64_t makerNo);

  // In another player's town, shows a mark over a random specialty maker that the player can help with.
  void ChangeCtrlState();
  void ApplyLuminance(float pointLightValue, float glowValue);
  void ShowCompleteWidget(bool active);

  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<SpecialtyMakerController>> Ctrls;
};
