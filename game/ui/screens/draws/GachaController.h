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

// The player's card bags, from which prizes are drawn: what is in them, what a draw costs, and the draw itself.
namespace GachaController {

using MyGachas = std::vector<std::shared_ptr<MyGacha>>;
using CurrencyType = Kivra::Blueprint::CurrencyType;

// Tickets for draws, of which the shop of themes has more.
inline constexpr std::int32_t TicketID = 4000;

const MyGachas& GetCachaLsit();
// Nothing for one that is not on offer.
std::shared_ptr<MyGacha> GetCacha(std::int32_t id);

// ---- What is in them

// The common prizes before the rare ones, and of each the newest first.
std::vector<std::shared_ptr<Kivra::Blueprint::CardBagContent>> GetCardBagContents(std::int32_t id);
std::shared_ptr<Kivra::Blueprint::CardBagContent> GetBagContent(std::int32_t id);
// What a prize is or is a fragment of. Nothing for what is not worn.
std::shared_ptr<Kivra::Blueprint::Equipment> EquipmentOf(const Kivra::Blueprint::CardBagContent& prize);
// Fills in a UI/Slots/Prize. In a preview, a prize that multiplies a stake says so instead of its amount.
void SetAwardItem(engine::SceneObject* item, const Kivra::Blueprint::CardBagContent& data, bool isPerview);

// ---- What a draw costs

std::int32_t GetTicketCount();
// Whether the player can pay so much, by what the HUD shows. Nothing for what is not counted.
std::optional<bool> CanPay(CurrencyType currency, std::int32_t price);
std::shared_ptr<engine::Texture> GetPriceIcon(CurrencyType currency);
// That price as long as the bag is on sale, without its fraction.
std::int32_t GetSalePrice(const MyGacha& bag, double price);
// The crystals that one card or ten at this price take: none where something else is paid, or the one card is free.
std::int32_t CrystalsFor(const MyGacha& bag, int count, std::int32_t price);
// The shop in which there is more of it, if there is one.
void ShowBuyView(CurrencyType currency);

// ---- Drawing

// One card or ten. Whoever can't pay is led to the shop. The guard is released when the draw is over, or has come to
// nothing.
void Draw(const MyGacha& bag, std::int16_t count, bool canPay, bool isContinuous, const NetworkHelper::Guard& guard);
// One card for watching that advert. The bags are those between which the result leads on.
void DrawForAdvert(std::int32_t cardID, std::int32_t advertID, MyGachas adGachaList);

}  // namespace GachaController
