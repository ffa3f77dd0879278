#pragma once

#include "game/net/requests/Context.h"

#include <cstdint>

// The lists of friends and followers, page by page.
namespace NetworkHelper {

// Ask for a page of the player's friends, of those who follow or have helped the player, and of friends whose orders,
// hands or pets need the player's help.
Context SendFriendList(std::int16_t pageNo);
Context SendFriendFollowerList(std::int16_t pageNo);
Context SendFriendHelperList(std::int16_t pageNo);
Context SendFriendSupplyHelpNeederPaper(std::int16_t pageNo);
Context SendFriendHandHelpNeederPaper(std::int16_t pageNo);
Context SendFriendCareHelpNeederPaper(std::int16_t pageNo);

}  // namespace NetworkHelper
