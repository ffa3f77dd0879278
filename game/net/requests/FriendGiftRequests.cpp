#include "game/net/requests/FriendGiftRequests.h"

#include "engine/platform/Log.h"
#include "game/net/requests/RequestFrame.h"

namespace NetworkHelper {

Context SendFriendGiftRead(std::int64_t) {
  engine::Pending("NetworkHelper.SendFriendGiftRead");
  return DroppedRequest();
}

}  // namespace NetworkHelper
