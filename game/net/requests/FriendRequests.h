#pragma once

#include "game/net/requests/Context.h"

#include <cstdint>

// Requests for the lists of friends and followers, page by page.
namespace NetworkHelper {

// These fetch a page of the player's friends, of players who follow or have helped the player, and of friends who need
// help with orders, specialty makers or pets.
Context SendFriendList(std::int16_t pageNo);
Context SendFriendFollowerList(std::int16_t pageNo);
Context SendFriendHelperList(std::int16_t pageNo);
Context SendFriendSupplyHelpNeederPaper(std::int16_t pageNo);
Context SendFriendHandHelpNeederPaper(std::int16_t pageNo);
Context SendFriendCareHelpNeederPaper(std::int16_t pageNo);

}  // namespace NetworkHelper
