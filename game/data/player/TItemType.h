#pragma once

#include <cstdint>

// The kinds of items in the interface.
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
  LvFrome,     // frame around the player's picture, from a ranking
  HonorFrome,  // frame of honour around the player's picture
  Ep,
  ElfToken
};
