#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Functions about the wares of a stall, which all its screens share.
namespace RoadShopWares {

// Returns what visitors pay: a tenth more than the owner asks, and at least 1 more.
std::int32_t PriceForVisitors(std::int32_t price);
// Returns the price for the player, who pays as a visitor in all towns but their own.
std::int32_t ShownPrice(std::int32_t price);

// Whether the ware has expired. Nobody can buy it then, and its owner may take it back without paying.
bool IsExpired(const Kivra::RoadShopItem& item);
bool IsSold(const Kivra::RoadShopItem& item);
// Whether the ware is a trade that is offered to this player.
bool IsOfferedToMe(const Kivra::RoadShopItem& item);

// Returns the ware in a slot of the shown town's stall, or nullptr if the slot is empty.
std::shared_ptr<Kivra::RoadShopItem> InSlot(int slotNo);
// Returns the first empty slot of the shown town's stall, or 0 if there is none.
std::int16_t FindFreeSlot();

// Returns the number of the ticket that pays for a trade, or 0 if the tables have none.
std::int32_t StampTicket();

}  // namespace RoadShopWares
