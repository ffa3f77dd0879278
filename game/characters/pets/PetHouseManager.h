#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class PetHouseController;
class PetHouseData;

// The houses of the pets, by the pets' numbers. A new house that is being placed has the number 0.
class PetHouseManager final : public ManagerBase<PetHouseManager> {
 public:
  PetHouseManager();

  std::shared_ptr<PetHouseController> Spawn(const std::shared_ptr<PetHouseData>& data);
  void Despawn(std::int32_t petNo);
  void ApplyLuminance(float pointLightValue, float glowValue);
  void UnloadTown(bool switchTown) override;

  KVList<std::int32_t, std::shared_ptr<PetHouseController>> Ctrls;
};
