#pragma once

#include "game/data/player/StorageTicketData.h"
#include "game/design/Contents.h"
#include "game/net/requests/Guard.h"
#include "schema/design/Gacha.h"

#include <cstdint>
#include <memory>
#include <vector>

class MyGacha;

// Tickets and goods that pay for the wheels of fortune.
namespace RouletteStakes {

// Tickets.
inline constexpr std::int32_t kCoin = StorageTicketData::PAID_TICKET_ID,
                              kStarPowder = GameConfig::Contents::TicketRefID_LuckyPowder;
// Goods of the silo.
inline constexpr std::int32_t kStarCrop = 50200, kHomeSeed = GameConfig::Contents::ItemRefID_StarCrop,
                              kSeedOfTheLands = GameConfig::Contents::ItemRefID_LandStarCrop;

}  // namespace RouletteStakes

// A wheel of fortune and its price. If RouletteID is 0, the wheel is not on offer.
struct Roulette {
  using Gachas = std::vector<std::shared_ptr<MyGacha>>;

  std::int32_t RouletteID = 0;  // number of its card bag
  Kivra::Blueprint::CurrencyType PayWay{};
  std::int32_t PaymentItemId = 0;  // the goods or tickets that pay for it
  std::int32_t OnePrice = 0;
  // How many single turns and how many sets of ten turns are left.
  std::int32_t RemainingOne = 0, RemainingTen = 0;
  // The card bag for ten turns that are drawn as one. If it is 0, ten turns are drawn one by one from the usual bag.
  std::int32_t TenPullCountContent = 0;

  void SetRoulette(const MyGacha& gacha);
  // Sets how many turns are left. Call this for each entry of the wheel in `roulettes`: there may be one for each of
  // its buttons.
  void SetRemaining(const MyGacha& gacha, const Gachas& roulettes);

  // Returns the extra prize that this wheel gives for ten turns, or nullptr if it has none.
  static std::shared_ptr<Kivra::Blueprint::CardBagContent> BonusOf(std::int32_t rouletteID);
};

// The result of a turn. The HUD counts the prizes when the result screen shows them, or when the last copy of `prizes`
// is destroyed.
struct RouletteWinnings {
  Roulette roulette;  // the wheel before the turn
  std::vector<std::int32_t> contents;
  bool isTenPullRate = false;
  NetworkHelper::Guard prizes;
};

// The tab that RouletteWidget shows when it opens.
namespace RouletteStaticState {

inline int ActiveSideTabIndex = 0;

}  // namespace RouletteStaticState
