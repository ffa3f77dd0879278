#pragma once

#include <cstdint>

// Offers that open at certain occasions. (The beginning of it.)
namespace NetworkHelper {

// Opens one at the login.
void SendChanceShopOpenLogin(std::int32_t chanceShopRef);

}  // namespace NetworkHelper
