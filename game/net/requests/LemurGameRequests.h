#pragma once

#include "game/net/requests/Context.h"

// The game of the lemur that hides gems. (The beginning of it.)
namespace NetworkHelper {

Context SendLemurGamePlayerHit(std::int32_t gemNo, std::int32_t gemRefID);

}  // namespace NetworkHelper
