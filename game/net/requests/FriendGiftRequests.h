#pragma once

#include "game/net/requests/Context.h"

// Gifts that friends have left in the town. (The beginning of it.)
namespace NetworkHelper {

Context SendFriendGiftRead(std::int64_t friendGiftNo);

}  // namespace NetworkHelper
