/*
 * Copies a wheel's price from its gacha entry, counts the turns left and finds the bonus prize.
 * SetRoulette() must run before SetRemaining(), which reads the two bag numbers it stores.
 */
#include "game/ui/screens/wheels/Roulette.h"

#include "game/data/events/MyGacha.h"
#include "game/design/BlueprintStorage.h"

#include <algorithm>

void Roulette::SetRoulette(const MyGacha& gacha) {
  RouletteID = gacha.ID;
  PayWay = gacha.Cfg->CurrencyType();
  PaymentItemId = gacha.Cfg->ConsumableItemID();
  OnePrice = gacha.Cfg->OncePrice();
  TenPullCountContent = gacha.Cfg->TenPullCountContent();
}

void Roulette::SetRemaining(const MyGacha& gacha, const Gachas& roulettes) {
  // Each call sets only the count that this entry stands for; the other keeps its value.
  if (TenPullCountContent == 0) {
    (gacha.IsOneTime ? RemainingOne : RemainingTen) = gacha.Amount;
    return;
  }
  auto amountOf = [&](std::int32_t id) {
    auto found = std::ranges::find(roulettes, id, [](const auto& each) { return each->ID; });
    return found == roulettes.end() ? 0 : (*found)->Amount;
  };
  RemainingOne = amountOf(RouletteID);
  RemainingTen = amountOf(TenPullCountContent);
}

std::shared_ptr<Kivra::Blueprint::CardBagContent> Roulette::BonusOf(std::int32_t rouletteID) {
  for (const auto& [id, content] : Designs().CardBagContent->Records()) {
    // A bonus is stored under the negative number of its wheel: wheel 12 has -12.
    if (content->CardID() == -rouletteID) return content;
  }
  return nullptr;
}
