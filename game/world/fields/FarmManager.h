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

// The plots of the town that is shown, with a controller for each. A plot that the player is placing has number 0 until
// the server gives it one.
class FarmManager final : public ManagerBase<FarmManager> {
 public:
  using Plot = std::shared_ptr<FarmController>;
  // An empty condition holds for all plots.
  using Condition = std::function<bool(const FarmController&)>;

  FarmManager();

  // Returns the plot's controller, or nullptr if the plot has no design. A new plot is not shown before the
  // controller's Spawn().
  Plot Spawn(const std::shared_ptr<FarmData>& data);
  void Despawn(std::int64_t farmNo);
  void UnloadTown(bool switchTown) override;

  Plot Find(const InstanceID& id) const;
  Plot Find(const Condition& condition) const;
  // Returns the plot that this scene object shows, or nullptr.
  Plot FindShownBy(const engine::SceneObject* object) const;
  // Returns the plots for which the condition holds, in their order. If the town's last two plots are both among them,
  // these two are swapped.
  std::vector<Plot> FindAll(const Condition& condition) const;
  bool IsExistCrop(std::int32_t cropRefID) const { return GetExistCropFarmController(cropRefID) != nullptr; }
  Plot GetExistCropFarmController(std::int32_t cropRefID) const;

  // Frames all empty plots in the colour of their element.
  void ShowSelectElements();
  void HideSelectElements();

  KVList<std::int64_t, Plot> Ctrls;
};
