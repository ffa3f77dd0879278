#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

namespace Kivra {
enum class RoadShopResult : std::int32_t;
}

// Requests about the stall by the road. Owners sell and trade at their own stall, and buy at those of others.
namespace NetworkHelper {

Context SendRoadShopItemSell(std::int16_t slotNo, std::int32_t stuffRefID, std::int32_t priceCoin, std::int16_t count,
                             Kivra::RoadShopItemAdvertState adState);
// Offers the goods to one other player in exchange for other goods.
Context SendRoadShopItemSellTrade(std::int16_t slotNo, std::int32_t stuffRefID, std::int16_t count,
                                  std::int64_t traderId, std::int32_t tradeItemRef, std::int16_t tradeItemCount,
                                  std::int32_t ticketRefID, std::string nickname);
Context SendRoadShopItemBuy(std::int16_t slotNo, engine::Vector2 position, Kivra::Blueprint::StuffType stuffType);
Context SendRoadShopItemTradeBuy(std::int16_t slotNo, engine::Vector2 position, Kivra::Blueprint::StuffType stuffType);
Context SendNpcRoadShopItemBuy(std::int16_t slotNo, engine::Vector2 position, Kivra::Blueprint::StuffType stuffType);
// Lock LockStorage::Roadshop before this request and the next two. They unlock it when they end.
Context SendRoadShopCapacityIncrease(Core::Action<> underflowCrystalHandler);
// These take back goods that were not sold.
Context SendRoadShopItemRemove(std::int16_t slotNo, GOAction<>::Pointer underflowCrystalHandler);
Context SendRoadShopItemTradeRemove(std::int16_t slotNo, std::int32_t ticketRefID,
                                    GOAction<>::Pointer underflowCrystalHandler);
// The first two requests collect the payment for sold goods. The parameters about the sale are only logged.
Context SendRoadShopItemIncomeCollect(std::int16_t slotNo, std::int32_t stuffRefID, std::int32_t count,
                                      std::int32_t price, std::int64_t buyerID, engine::Vector2 position);
Context SendRoadShopItemTradeCollect(std::int16_t slotNo, std::int64_t traderID, engine::Vector2 position);
Context SendRoadShopItemAdvert(std::int16_t slotNo);
Context SendRoadShopAdvertCoolTimeSkip();
// The first request fetches what other stalls advertise. The second fetches new adverts before their time, for
// crystals.
Context SendRoadShopAdvertPaper();
Context SendRoadShopAdvertPaperNow(std::int32_t costCrystal);
// Calls `ackHandler` with the result, also after a failure.
Context SendRoadShopNoticeModify(std::string message, Core::Action<Kivra::RoadShopResult> ackHandler);

}  // namespace NetworkHelper
