#pragma once

#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// What all views of a stall by the road know of its wares.
namespace RoadShopWares {

// Visitors pay a tenth more than the owner asks, and at least 1.
std::int32_t PriceForVisitors(std::int32_t price);
// As whoever looks at it now is to pay it.
std::int32_t ShownPrice(std::int32_t price);

// It is not sold any more, and its owner may take it back for nothing.
bool IsExpired(const Kivra::RoadShopItem& item);
bool IsSold(const Kivra::RoadShopItem& item);
// A trade that is offered to this player.
bool IsOfferedToMe(const Kivra::RoadShopItem& item);

// Nothing for an empty slot of the town that is shown.
std::shared_ptr<Kivra::RoadShopItem> InSlot(int slotNo);
// The first slot of the player's stall that has nothing in it; 0 when all are taken.
std::int16_t FindFreeSlot();

// The ticket with which a trade is paid for; 0 when there is none.
std::int32_t StampTicket();

}  // namespace RoadShopWares
