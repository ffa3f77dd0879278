/*
 * Describes a bag pet by its number, design and experience, all filled from the server's record at
 * construction.
 */
#pragma once

#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// A pet in the player's bag.
class PetItemData {
 public:
  explicit PetItemData(const std::shared_ptr<Kivra::PetItem>& petItem);

  std::int32_t PetNo = 0;
  std::shared_ptr<Kivra::Blueprint::Pet> PetRef;
  std::int32_t Exp = 0;
};
