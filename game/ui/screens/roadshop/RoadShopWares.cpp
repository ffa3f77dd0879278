/*
 * Answers questions about prices, wares and slots from the data of the current town and the design
 * tables, and keeps no state of its own. The slot search looks up one slot number after another,
 * starting at 1, which leaves 0 free to mean that nothing was found.
 */
#include "game/ui/screens/roadshop/RoadShopWares.h"

#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/design/Ticket.h"
#include "schema/wire/RoadShop.h"

#include <algorithm>
#include <limits>

namespace RoadShopWares {

std::int32_t PriceForVisitors(std::int32_t price) {
  float tenth = static_cast<float>(price) * 0.1f;
  std::int64_t asked = std::int64_t{price} + (tenth < 1 ? 1 : static_cast<std::int64_t>(tenth));
  return static_cast<std::int32_t>(std::min<std::int64_t>(asked, std::numeric_limits<std::int32_t>::max()));
}

std::int32_t ShownPrice(std::int32_t price) {
  return DataManager::Instance().IsInMyTown() ? price : PriceForVisitors(price);
}

// A ware that holds the default DateTime has no expiry and stays on offer.
bool IsExpired(const Kivra::RoadShopItem& item) {
  return item.ExpireTime() != engine::DateTime() && item.ExpireTime() < ServerNow();
}

bool IsSold(const Kivra::RoadShopItem& item) { return item.SellingState() == Kivra::RoadShopItemState::SoldOut; }

bool IsOfferedToMe(const Kivra::RoadShopItem& item) { return item.TraderId() == DataManager::Instance().MyAvatarID; }

std::shared_ptr<Kivra::RoadShopItem> InSlot(int slotNo) {
  const auto& shop = DataManager::Instance().Town->RoadShop;
  return shop ? FindBy(shop->RoadShopItemList(), &Kivra::RoadShopItem::SlotNo, slotNo) : nullptr;
}

// With a capacity of 3 and wares in slots 1 and 3, this returns 2. Without stall data the loop
// does not run.
std::int16_t FindFreeSlot() {
  const auto& shop = DataManager::Instance().Town->RoadShop;
  for (int slot = 1; shop && slot <= shop->Capacity(); slot++) {
    if (!InSlot(slot)) return static_cast<std::int16_t>(slot);
  }
  return 0;
}

std::int32_t StampTicket() {
  for (const auto& [id, ticket] : Designs().Ticket->Records()) {
    if (ticket->Type() == Kivra::Blueprint::TicketType::PackageStamp) return id;
  }
  return 0;
}

}  // namespace RoadShopWares
