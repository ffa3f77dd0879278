#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

namespace DataHelper {

// The design of a pet of the older kinds. Their table is no longer published: the record knows its number alone.
std::shared_ptr<Kivra::Blueprint::Pet> GetPetDesign(std::int32_t petRefID);

}  // namespace DataHelper
