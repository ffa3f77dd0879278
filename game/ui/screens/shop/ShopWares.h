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

// Lists what the shops have on sale now.
namespace ShopWares {

using Wares = std::vector<std::shared_ptr<MultiShopSlotData>>;

// Packs of coins and crystals from the servers' offers. They cost real money.
Wares Coins();
Wares Crystals();
Wares Hearts();
Wares Tickets(Kivra::Blueprint::TicketShopType shopType);
// Goods that change every day.
Wares Currency();
// Clothes and fragments of clothes that are on sale at the servers' present time.
Wares Skins();
// Rewards for watching adverts, sorted by size and then by order.
Wares Adverts();

// Goods for the barn, which cost exchange coins.
Wares BarnItems();

// Returns what this shop of the store sells. Empty for the rose shop.
Wares Of(Kivra::Blueprint::MultiShopType shopType, Kivra::Blueprint::TicketShopType ticketShopType);
// Shows the items in the slots of this grid. Surplus slots are hidden and cleared, so that their old items cannot be
// bought.
void Show(const Wares& wares, const engine::SceneObject& slots);

// Returns the shops that have a tab. Some of them are missing in other players' towns.
std::vector<std::shared_ptr<Kivra::Blueprint::MultiShop>> Shops();

// Returns how many coins are in this pack. The number grows with the player's level.
std::int32_t CalcCoin(std::int32_t packNo);
// Returns true for packs of coins for the wheel, which the servers list among the crystals.
bool IsRouletteCoinPack(const Kivra::SaleItem& offer);
// Returns how many percent the player's fame adds to bought crystals.
std::int32_t FamePercent();

}  // namespace ShopWares
