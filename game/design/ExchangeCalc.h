#pragma once

#include <cstdint>

namespace Kivra::ExchangeCalc {

// Returns how many crystals pay for `coin` coins if one crystal is worth `coinPerCrystal`, rounded up.
std::int32_t CoinToCrystal(std::int32_t coin, std::int32_t coinPerCrystal);

}  // namespace Kivra::ExchangeCalc
