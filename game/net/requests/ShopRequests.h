#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

// Requests about shops and exchanges.
namespace NetworkHelper {

// These buy missing goods with crystals, for the silo and for the barn.
Context SendSiloMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems,
                                std::int32_t amountOfCrystal);
Context SendBarnMaterialItemBuy(std::vector<std::shared_ptr<Kivra::MaterialItem>> lackItems,
                                std::int32_t amountOfCrystal);
// These three call `ackHandler` after every answer.
Context SendCoinBuy(std::int32_t coin, std::int32_t amountOfCrystal, GOAction<>::Pointer ackHandler,
                    GOAction<>::Pointer underflowCrystalHandler);
Context SendHeartBuy(std::int32_t heartShopRef, GOAction<>::Pointer ackHandler);
Context SendRoseTicketBuy(std::int32_t roseTicketBuyRef, GOAction<>::Pointer ackHandler);
Context SendTicketShopItemBuy(std::int32_t itemRef);
Context SendCurrencyShopBuyItemBuy(std::int32_t itemRef);
Context SendCurrencyShopRefreshReq();
Context SendExchangeBarnItem(std::int32_t slotId);
Context SendRoseItemEventBuy(std::int32_t roseItemEventRefID);
Context SendBrandThemeShopExchange(std::int32_t exchangeRef, engine::Vector2 pos, GOAction<>::Pointer nextFun,
                                   GOAction<>::Pointer failFun);
// The caller reads the player's new energy from the answer.
Context SendAvatarEnergyFeedReq(std::int32_t stuffRef, std::int32_t count);

}  // namespace NetworkHelper
