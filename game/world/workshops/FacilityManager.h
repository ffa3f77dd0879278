#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class FacilityController;
class FacilityData;

// The facilities of the town that is shown. The facility that the player is placing has number 0.
class FacilityManager final : public ManagerBase<FacilityManager> {
 public:
  FacilityManager();

  // Returns the facility's controller, on which the caller must call Spawn(). nullptr if the facility has no design.
  std::shared_ptr<FacilityController> Spawn(const std::shared_ptr<FacilityData>& data);
  void Despawn(std::int64_t facilityID);
  std::shared_ptr<FacilityController> FindByRefID(std::int32_t facilityRefID) const;

  void ApplyLuminance(float pointLightValue, float glowValue);
  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<FacilityController>> Ctrls;
};
