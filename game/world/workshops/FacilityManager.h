#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class FacilityController;
class FacilityData;

// The facilities of the town that is shown. The one that is being placed stands under number 0.
class FacilityManager final : public ManagerBase<FacilityManager> {
 public:
  FacilityManager();

  // Its controller, which the caller then spawns. Nothing when the tables lack its design.
  std::shared_ptr<FacilityController> Spawn(const std::shared_ptr<FacilityData>& data);
  void Despawn(std::int64_t facilityID);
  std::shared_ptr<FacilityController> FindByRefID(std::int32_t facilityRefID) const;

  void ApplyLuminance(float pointLightValue, float glowValue);
  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<FacilityController>> Ctrls;
};
