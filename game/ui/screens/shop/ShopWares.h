#pragma once

#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class SceneObject;
}
struct MultiShopSlotData;

// What the shops have on sale at the moment, with the purchase of each.
namespace ShopWares {

using Wares = std::vector<std::shared_ptr<MultiShopSlotData>>;

// Coins and crystals are sold for real money, at the price of an offer of the servers.
Wares Coins();
Wares Crystals();
Wares Hearts();
Wares Tickets(Kivra::Blueprint::TicketShopType shopType);
// The goods of the day.
Wares Currency();
// Clothes, and parts of them, as long as the device's clock says that they are on sale.
Wares Skins();
// What a film is watched for. The smaller ones come first.
Wares Adverts();

// Goods of the barn, for exchange coins.
Wares BarnItems();

// Those of a shop of the store; none for the roses.
Wares Of(Kivra::Blueprint::MultiShopType shopType, Kivra::Blueprint::TicketShopType ticketShopType);
// In the slots of that grid. Those that are left over are hidden: what they have shown could still be bought.
void Show(const Wares& wares, const engine::SceneObject& slots);

// The shops with a tab of their own, where the player is now.
std::vector<std::shared_ptr<Kivra::Blueprint::MultiShop>> Shops();

// The coins in a pack of that number, which grow with the player's level.
std::int32_t CalcCoin(std::int32_t packNo);
// Coins for the wheel are listed as crystals, too.
bool IsRouletteCoinPack(const Kivra::SaleItem& offer);
// How much the player's fame adds to crystals, in percent.
std::int32_t FamePercent();

}  // namespace ShopWares
