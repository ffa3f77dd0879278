#pragma once

#include <cstdint>

namespace Kivra::ExchangeCalc {

// The crystals that buy so many coins when one crystal buys coinPerCrystal: whole crystals, rounded up.
std::int32_t CoinToCrystal(std::int32_t coin, std::int32_t coinPerCrystal);

}  // namespace Kivra::ExchangeCalc
