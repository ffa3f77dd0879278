#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace engine {
class SceneObject;
}
class FarmController;
class FarmData;
struct InstanceID;

// The farm plots of the town that is shown, one controller a plot. The plot that is being placed stands under number 0
// until the server has given it one of its own.
class FarmManager final : public ManagerBase<FarmManager> {
 public:
  using Plot = std::shared_ptr<FarmController>;
  // An empty one holds for all.
  using Condition = std::function<bool(const FarmController&)>;

  FarmManager();

  // It is not shown yet. Nothing for a plot without a design.
  Plot Spawn(const std::shared_ptr<FarmData>& data);
  void Despawn(std::int64_t farmNo);
  void UnloadTown(bool switchTown) override;

  Plot Find(const InstanceID& id) const;
  Plot Find(const Condition& condition) const;
  // The plot that this scene object shows.
  Plot FindShownBy(const engine::SceneObject* object) const;
  // In their order, but when the town's last two plots are both among them, they have changed places.
  std::vector<Plot> FindAll(const Condition& condition) const;
  bool IsExistCrop(std::int32_t cropRefID) const { return GetExistCropFarmController(cropRefID) != nullptr; }
  Plot GetExistCropFarmController(std::int32_t cropRefID) const;

  // The empty plots show the element of their ground.
  void ShowSelectElements();
  void HideSelectElements();

  KVList<std::int64_t, Plot> Ctrls;
};
