#include "game/net/requests/FriendRequests.h"

#include "engine/platform/Log.h"

void NetworkHelper::SendFriendList(std::int16_t) { engine::Pending("NetworkHelper.SendFriendList"); }
void NetworkHelper::SendFriendFollowerList(std::int16_t) { engine::Pending("NetworkHelper.SendFriendFollowerList"); }
