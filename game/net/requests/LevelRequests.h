#pragma once

#include <cstdint>

// The player's level. (The beginning of it.)
namespace NetworkHelper {

// Fetches what the levels since the old one bring.
void SendLevelRewardCollect(std::int32_t oldLevel, std::int32_t newLevel);

}  // namespace NetworkHelper
