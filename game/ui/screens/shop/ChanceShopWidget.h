#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// Sells what a purchase has opened, for a short time. (The beginning of it.)
class ChanceShopWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "ChanceShop Widget";

  // Opens it as soon as the interface is free.
  static void Offer(std::int32_t chanceShopRef);

  std::int32_t chanceShopRef = 0;
};
