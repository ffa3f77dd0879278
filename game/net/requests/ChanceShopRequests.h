#pragma once

#include <cstdint>

// Offers that open at certain occasions. (The beginning of it.)
namespace NetworkHelper {

void SendChanceShopOpen(std::int32_t chanceShopRef);
// At the login the player is told of no failure.
void SendChanceShopOpenLogin(std::int32_t chanceShopRef);

}  // namespace NetworkHelper
