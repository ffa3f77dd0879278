#pragma once

#include <cstdint>

// The kinds of items as the interface shows them. Templates and callers know the first ones by their numbers.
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
  SkinShop,
  EquipmentFragment,
  EventPoints,
  LvFrome,     // frames around the player's picture: the golden one of a ranking
  HonorFrome,  // and the one of honour
  Ep,
  ElfToken
};
