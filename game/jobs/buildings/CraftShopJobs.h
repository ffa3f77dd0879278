#pragma once

#include "schema/wire/Forward.h"

#include <memory>

// The craft shop, which towns do not have yet.
namespace Jobs {

inline void ApplyCraftShop() {}

}  // namespace Jobs
