#pragma once

#include "game/ui/framework/views/items/TItem.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <initializer_list>
#include <memory>

// Prices in coins, hearts, crystals or tickets. A price is an item: the kind of money, the number of the ticket and the
// amount. The kind is TItemType::None if there is no price.
namespace SalePrice {

using Order = std::initializer_list<TItemType>;

// Returns the offer's price in the first kind of money in `order` for which the offer has a price.
TItem Of(const Kivra::SaleItem& offer,
         Order order = {TItemType::Coin, TItemType::Heart, TItemType::Crystal, TItemType::Ticket});
// Returns the price in coins, hearts or crystals and ignores tickets. The price is empty if `offer` is nullptr.
TItem InMoney(const std::shared_ptr<Kivra::SaleItem>& offer);

// Returns the number of crystals, or 0 if the price is in anything else.
std::int32_t CrystalsIn(const TItem& price);

// Returns how much of the price's money or ticket the player has.
std::int32_t Held(const TItem& price);
bool CanPay(const TItem& price);

// What happens if the player has too few hearts: the heart shop opens, or a message tells it.
enum class NoHearts { OpenShop, Tell };
// Returns whether the player can pay. If not, opens the shop for the missing money or shows a message.
bool CanPayOrShowWay(const TItem& price, NoHearts noHearts = NoHearts::OpenShop);

}  // namespace SalePrice
