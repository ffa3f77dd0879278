#pragma once

#include "game/net/requests/Context.h"

// Requests about gifts that friends leave in each other's towns.
namespace NetworkHelper {

// Leaves a gift in the town that is shown.
Context SendFriendGiftAdd(std::shared_ptr<Kivra::GrPos> pos);
// Opens the gift's screen after the answer.
Context SendFriendGiftRead(std::int64_t friendGiftNo);
Context SendFriendGiftCollect(std::int64_t friendGiftNo, std::int64_t senderID);

}  // namespace NetworkHelper
