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

// The ranches of the town that is shown. The ranch that the player is placing has number 0.
class RanchManager final : public ManagerBase<RanchManager> {
 public:
  RanchManager();

  // Returns the ranch's controller. The caller must then call Spawn() on it.
  std::shared_ptr<RanchController> Spawn(const std::shared_ptr<RanchData>& data);
  void Despawn(std::int64_t ranchID);
  // Returns the ranch with this id. For the id of an animal, returns the first ranch that has an animal with that
  // number.
  std::shared_ptr<RanchController> Find(const InstanceID& instanceID) const;
  std::shared_ptr<RanchController> Find(const std::function<bool(const RanchController&)>& condition) const;
  // Returns the id of the ranch of this type inside which the area lies, or 0 if there is none.
  std::int64_t IsInRectRanchId(const GridRect& placeArea, Kivra::Blueprint::RanchType type) const;

  // Loads the models of all ranches now, even of those far away, because the animals need them.
  void EnsureModelLoaded();
  void ApplyLuminance(float pointLightValue, float glowValue);
  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<RanchController>> Ctrls;
};
