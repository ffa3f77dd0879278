#pragma once

#include "game/net/requests/Context.h"

// Gifts that friends leave in each other's towns.
namespace NetworkHelper {

// In the town that is shown.
Context SendFriendGiftAdd(std::shared_ptr<Kivra::GrPos> pos);
// Opens the gift's screen.
Context SendFriendGiftRead(std::int64_t friendGiftNo);
Context SendFriendGiftCollect(std::int64_t friendGiftNo, std::int64_t senderID);

}  // namespace NetworkHelper
