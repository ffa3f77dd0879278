#pragma once

#include <cstdint>

// The lists of friends and followers, page by page.
namespace NetworkHelper {

// Ask for a page of the player's friends, of those who follow or have helped the player, and of friends whose orders,
// hands or pets need the player's help.
void SendFriendList(std::int16_t pageNo);
void SendFriendFollowerList(std::int16_t pageNo);
void SendFriendHelperList(std::int16_t pageNo);
void SendFriendSupplyHelpNeederPaper(std::int16_t pageNo);
void SendFriendHandHelpNeederPaper(std::int16_t pageNo);
void SendFriendCareHelpNeederPaper(std::int16_t pageNo);

}  // namespace NetworkHelper
