/*
 * Buys from the craft shop, either a crafted item or the design for it, both named by the design's
 * reference. The answer's assets are acquired and logged in one statement.
 */
#include "game/net/requests/CraftShopRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/CraftShop.h"

namespace NetworkHelper {

Context SendCraftShopItemBuy(std::int32_t craftDesignRefID) {
  auto request = New<Kivra::CraftShopItemBuyReq>();
  request->SetCraftDesignRef(craftDesignRefID);
  auto onSuccess = [craftDesignRefID](auto& ack) {
    // Acquire runs as an argument of the log call, so it must be kept if the logging is ever
    // removed.
    Log(&EventLogManager::OnCraftShopItemBuy, craftDesignRefID, Acquire(AssetsOf(ack)));
  };
  // A full bag gets its own alert.
  auto bagIsFull = [] { Alert("Alert_OverflowClothBag", AlertMessageType::Prohibition); };
  return Ask<Kivra::CraftShopItemBuyAck>(request, onSuccess)
      ->OnCatch(Kivra::CraftShopResult::OverflowClothBag, bagIsFull);
}

Context SendCraftShopDesignBuy(std::int32_t craftDesignRefID, engine::Vector2 pos) {
  auto request = New<Kivra::CraftShopDesignBuyReq>();
  request->SetCraftDesignRef(craftDesignRefID);
  return Ask<Kivra::CraftShopDesignBuyAck>(request, [craftDesignRefID, pos](auto& ack) {
    Log(&EventLogManager::OnCraftShopDesignBuy, craftDesignRefID, Acquire(AssetsOf(ack), pos));
    Apply(ack.MoneyAchieveEventChangeList());
  });
}

}  // namespace NetworkHelper
