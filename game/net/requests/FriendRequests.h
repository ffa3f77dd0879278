#pragma once

#include <cstdint>

// Friends, followers and invitations. (The beginning of it.)
namespace NetworkHelper {

// Ask for a page of the player's friends, and of the player's followers.
void SendFriendList(std::int16_t pageNo);
void SendFriendFollowerList(std::int16_t pageNo);

}  // namespace NetworkHelper
