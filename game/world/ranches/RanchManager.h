#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/GridRect.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>

class RanchData;
class RanchController;

// The ranches of the town that is shown. The one that the player is placing stands under number 0.
class RanchManager final : public ManagerBase<RanchManager> {
 public:
  RanchManager();

  // The caller spawns the controller.
  std::shared_ptr<RanchController> Spawn(const std::shared_ptr<RanchData>& data);
  void Despawn(std::int64_t ranchID);
  // The ranch itself, or the first that has an animal of that number.
  std::shared_ptr<RanchController> Find(const InstanceID& instanceID) const;
  std::shared_ptr<RanchController> Find(const std::function<bool(const RanchController&)>& condition) const;
  // The ranch for such animals inside which the area lies; 0 for none.
  std::int64_t IsInRectRanchId(const GridRect& placeArea, Kivra::Blueprint::RanchType type) const;

  // Those of ranches far away come late; the animals need them now.
  void EnsureModelLoaded();
  void ApplyLuminance(float pointLightValue, float glowValue);
  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<RanchController>> Ctrls;
};
