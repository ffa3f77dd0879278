#pragma once

#include <cstdint>

// The kinds of items as the interface shows them.
enum class TItemType : std::int32_t {
  None,
  Coin,
  Crystal,
  FreeCrystal,
  Heart,
  Exp,
  Stuff,
  Equipment,
  Furniture,
  Ticket,
  Artifact,
  Specialty,
  RaftPoint,
  Advert,
  LuckPoint,
  CurrencyShop,
  SkinShop
};
