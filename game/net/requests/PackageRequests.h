#pragma once

#include "game/net/requests/Context.h"

// Parcels that lie in the town. (The beginning of it.)
namespace NetworkHelper {

Context SendPackageRead(std::int32_t packageNo);

}  // namespace NetworkHelper
