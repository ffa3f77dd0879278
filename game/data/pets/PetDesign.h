#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

namespace DataHelper {

// The design of a pet of the older kinds. Without their table, or a row in it, the record knows its number alone:
// such a pet is kept, and not shown.
std::shared_ptr<Kivra::Blueprint::Pet> GetPetDesign(std::int32_t petRefID);

}  // namespace DataHelper
