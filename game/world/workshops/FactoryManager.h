#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class FactoryController;
class FactoryData;

// The factories of the town that is shown. The factory that the player is placing has number 0 until the server gives
// it a number.
class FactoryManager final : public ManagerBase<FactoryManager> {
 public:
  FactoryManager();

  std::shared_ptr<FactoryController> Spawn(const std::shared_ptr<FactoryData>& data);
  void Despawn(std::int64_t factoryID);
  std::shared_ptr<FactoryController> FindByRefID(std::int32_t factoryRefID) const;

  void ApplyLuminance(float pointLightValue, float glowValue);
  // Shows or hides the markers of finished products, which would be in the way while the player moves things.
  void ShowCompleteWidget(bool active);

  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<FactoryController>> Ctrls;
};
