#pragma once

#include "game/data/player/StorageTicketData.h"
#include "game/design/Contents.h"
#include "game/net/requests/Guard.h"
#include "schema/design/Gacha.h"

#include <cstdint>
#include <memory>
#include <vector>

class MyGacha;

// What pays for the wheels.
namespace RouletteStakes {

// Tickets.
inline constexpr std::int32_t kCoin = StorageTicketData::PAID_TICKET_ID,
                              kStarPowder = GameConfig::Contents::TicketRefID_LuckyPowder;
// Goods of the silo.
inline constexpr std::int32_t kStarCrop = 50200, kHomeSeed = GameConfig::Contents::ItemRefID_StarCrop,
                              kSeedOfTheLands = GameConfig::Contents::ItemRefID_LandStarCrop;

}  // namespace RouletteStakes

// A wheel of fortune as it is on offer. Number 0 is none.
struct Roulette {
  using Gachas = std::vector<std::shared_ptr<MyGacha>>;

  std::int32_t RouletteID = 0;  // its card bag
  Kivra::Blueprint::CurrencyType PayWay{};
  std::int32_t PaymentItemId = 0;  // the goods or tickets that pay for it
  std::int32_t OnePrice = 0;
  // How many turns are left, one by one and ten at a time.
  std::int32_t RemainingOne = 0, RemainingTen = 0;
  // The bag from which ten turns are drawn as one; without it they are ten.
  std::int32_t TenPullCountContent = 0;

  void SetRoulette(const MyGacha& gacha);
  // A wheel can be listed twice, for its two buttons.
  void SetRemaining(const MyGacha& gacha, const Gachas& roulettes);

  // What a wheel gives on top of ten prizes; nothing for most.
  static std::shared_ptr<Kivra::Blueprint::CardBagContent> BonusOf(std::int32_t rouletteID);
};

// What a turn has won. The prizes are given as soon as they are shown, or when nobody is left to show them.
struct RouletteWinnings {
  Roulette roulette;  // as it was before the turn
  std::vector<std::int32_t> contents;
  bool isTenPullRate = false;
  NetworkHelper::Guard prizes;
};

// Outlives the screen.
namespace RouletteStaticState {

inline int ActiveSideTabIndex = 0;

}  // namespace RouletteStaticState
