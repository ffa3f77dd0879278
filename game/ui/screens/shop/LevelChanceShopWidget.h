#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// Sells what a new level has opened, for a short time. (The beginning of it.)
class LevelChanceShopWidget final : public PopupBaseType1 {
 public:
  std::int32_t chanceShopRef = 0;
};
