#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class FactoryController;
class FactoryData;

// The factories of the town that is shown. The one that is being placed stands under number 0 until the server has
// given it one of its own.
class FactoryManager final : public ManagerBase<FactoryManager> {
 public:
  FactoryManager();

  std::shared_ptr<FactoryController> Spawn(const std::shared_ptr<FactoryData>& data);
  void Despawn(std::int64_t factoryID);
  std::shared_ptr<FactoryController> FindByRefID(std::int32_t factoryRefID) const;

  void ApplyLuminance(float pointLightValue, float glowValue);
  // The markers of finished products would be in the way while things are moved.
  void ShowCompleteWidget(bool active);

  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<FactoryController>> Ctrls;
};
