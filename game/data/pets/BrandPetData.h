#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

// A pet of a brand that advertises in the game.
class BrandPetData {
 public:
  explicit BrandPetData(std::int32_t brandPetID);

  ::InstanceID InstanceID;
  std::shared_ptr<Kivra::Blueprint::Pet> PetRef;
};
