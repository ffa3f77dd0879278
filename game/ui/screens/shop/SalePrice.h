#pragma once

#include "game/ui/framework/views/items/TItem.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <initializer_list>
#include <memory>

// What is on sale costs coins, hearts, crystals or tickets. A price is an item: the kind of money (or TItemType::None
// for what costs nothing), the ticket, and how many.
namespace SalePrice {

using Order = std::initializer_list<TItemType>;

// An offer may have several prices. The first of these kinds that it has counts.
TItem Of(const Kivra::SaleItem& offer,
         Order order = {TItemType::Coin, TItemType::Heart, TItemType::Crystal, TItemType::Ticket});
// Where tickets don't count; of no offer, nothing.
TItem InMoney(const std::shared_ptr<Kivra::SaleItem>& offer);

// 0 for a price in anything else.
std::int32_t CrystalsIn(const TItem& price);

// How many of that money or ticket the player has.
std::int32_t Held(const TItem& price);
bool CanPay(const TItem& price);

// Where the player is led who cannot pay with hearts: some screens only say so.
enum class NoHearts { OpenShop, Tell };
// Whether the player can pay. If not, a shop opens, or a message tells what is missing.
bool CanPayOrShowWay(const TItem& price, NoHearts noHearts = NoHearts::OpenShop);

}  // namespace SalePrice
