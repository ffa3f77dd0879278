#pragma once

#include "game/data/events/MyGacha.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace NetworkHelper {
class Guard;
}
namespace engine {
class SceneObject;
class Texture;
}  // namespace engine

// The player's card bags, from which prizes are drawn: their contents, their prices, and the draws.
namespace GachaController {

using MyGachas = std::vector<std::shared_ptr<MyGacha>>;
using CurrencyType = Kivra::Blueprint::CurrencyType;

// Id of the tickets for draws. The shop of themes sells them.
inline constexpr std::int32_t TicketID = 4000;

const MyGachas& GetCachaLsit();
// Returns nullptr if the bag is not on offer.
std::shared_ptr<MyGacha> GetCacha(std::int32_t id);

// ---- The prizes in a bag

// Returns the bag's prizes, the common ones before the rare ones. Among equally rare ones the newest comes first.
std::vector<std::shared_ptr<Kivra::Blueprint::CardBagContent>> GetCardBagContents(std::int32_t id);
std::shared_ptr<Kivra::Blueprint::CardBagContent> GetBagContent(std::int32_t id);
// Returns the equipment that the prize is, or is a fragment of. Returns nullptr for other prizes.
std::shared_ptr<Kivra::Blueprint::Equipment> EquipmentOf(const Kivra::Blueprint::CardBagContent& prize);
// Fills in a UI/Slots/Prize. If `isPerview`, a prize that multiplies a stake shows the multiplier instead of its
// amount.
void SetAwardItem(engine::SceneObject* item, const Kivra::Blueprint::CardBagContent& data, bool isPerview);

// ---- What a draw costs

std::int32_t GetTicketCount();
// Whether the player can pay the price. Empty optional for an advert.
std::optional<bool> CanPay(CurrencyType currency, std::int32_t price);
std::shared_ptr<engine::Texture> GetPriceIcon(CurrencyType currency);
// Returns the price, with the discount if the bag is on sale, rounded down.
std::int32_t GetSalePrice(const MyGacha& bag, double price);
// Returns how many crystals `count` cards cost: `price`, or 0 if the bag has another currency or the single card is
// free.
std::int32_t CrystalsFor(const MyGacha& bag, int count, std::int32_t price);
// Opens the shop for this currency, if there is one.
void ShowBuyView(CurrencyType currency);

// ---- Drawing

// Draws one card or ten. If `canPay` is false, opens the shop instead. `guard` is released when the request has ended.
void Draw(const MyGacha& bag, std::int16_t count, bool canPay, bool isContinuous, const NetworkHelper::Guard& guard);
// Draws one card for watching the advert. The screen with the result then offers a draw from the next bag in
// `adGachaList`.
void DrawForAdvert(std::int32_t cardID, std::int32_t advertID, MyGachas adGachaList);

}  // namespace GachaController
