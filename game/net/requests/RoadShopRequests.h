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

// The stall by the road: selling and trading at home, buying at a neighbour's.
namespace NetworkHelper {

Context SendRoadShopItemSell(std::int16_t slotNo, std::int32_t stuffRefID, std::int32_t priceCoin, std::int16_t count,
                             Kivra::RoadShopItemAdvertState adState);
// Offers the goods to one visitor, for other goods.
Context SendRoadShopItemSellTrade(std::int16_t slotNo, std::int32_t stuffRefID, std::int16_t count,
                                  std::int64_t traderId, std::int32_t tradeItemRef, std::int16_t tradeItemCount,
                                  std::int32_t ticketRefID, std::string nickname);
Context SendRoadShopItemBuy(std::int16_t slotNo, engine::Vector2 position, Kivra::Blueprint::StuffType stuffType);
Context SendRoadShopItemTradeBuy(std::int16_t slotNo, engine::Vector2 position, Kivra::Blueprint::StuffType stuffType);
Context SendNpcRoadShopItemBuy(std::int16_t slotNo, engine::Vector2 position, Kivra::Blueprint::StuffType stuffType);
// These three give LockStorage::Roadshop back themselves, when a screen has taken it.
Context SendRoadShopCapacityIncrease(Core::Action<> underflowCrystalHandler);
// Take back what was not sold.
Context SendRoadShopItemRemove(std::int16_t slotNo, GOAction<>::Pointer underflowCrystalHandler);
Context SendRoadShopItemTradeRemove(std::int16_t slotNo, std::int32_t ticketRefID,
                                    GOAction<>::Pointer underflowCrystalHandler);
// Empty a slot that is sold out. What was in it is only logged.
Context SendRoadShopItemIncomeCollect(std::int16_t slotNo, std::int32_t stuffRefID, std::int32_t count,
                                      std::int32_t price, std::int64_t buyerID, engine::Vector2 position);
Context SendRoadShopItemTradeCollect(std::int16_t slotNo, std::int64_t traderID, engine::Vector2 position);
Context SendRoadShopItemAdvert(std::int16_t slotNo);
Context SendRoadShopAdvertCoolTimeSkip();
// What others advertise; and a new paper before its time.
Context SendRoadShopAdvertPaper();
Context SendRoadShopAdvertPaperNow(std::int32_t costCrystal);
// The handler hears every result.
Context SendRoadShopNoticeModify(std::string message, Core::Action<Kivra::RoadShopResult> ackHandler);

}  // namespace NetworkHelper
