#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

namespace DataHelper {

// Returns the design of a pet that is not an elf. If the table or the row is missing, the returned record only has the
// pet's number: the player keeps such a pet, but it is not shown.
std::shared_ptr<Kivra::Blueprint::Pet> GetPetDesign(std::int32_t petRefID);

}  // namespace DataHelper
