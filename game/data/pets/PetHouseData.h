#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// The house of a pet in the field. It stands at the pet's position.
class PetHouseData {
 public:
  PetHouseData(std::int32_t petNo, std::int32_t petGroup);

  void SetPosData(std::shared_ptr<Kivra::GrPos> grPos, Kivra::Blueprint::Direction dir);

  ::InstanceID InstanceID;
  std::shared_ptr<Kivra::Blueprint::PetHouse> PetHouseRef;
  std::shared_ptr<Kivra::GrPos> GrPos;
  Kivra::Blueprint::Direction Dir{};
};
