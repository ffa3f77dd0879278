/*
 * Divides rounding up, without overflow: 101 coins at 100 make 2.
 */
#include "game/design/ExchangeCalc.h"

std::int32_t Kivra::ExchangeCalc::CoinToCrystal(std::int32_t coin, std::int32_t coinPerCrystal) {
  if (coin < 1 || coinPerCrystal < 1) return 0;
  return (coin - 1) / coinPerCrystal + 1;
}
