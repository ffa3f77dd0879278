#pragma once

#include "game/net/requests/Context.h"

#include <vector>

class AssetBasketData;
class FactoryData;

// Requests about the products of factories. Before a request about one factory, lock the factory, and pass it to
// Unlock() of the returned context.
namespace NetworkHelper {

Context SendFactoryProductAdd(const FactoryData& data, std::int32_t itemRefId);
// The first request hides the products until its answer has been applied. `assetBasket` has the goods that the player
// has already seen flying in.
Context SendFactoryProductCollect(std::shared_ptr<AssetBasketData> assetBasket, const FactoryData& data,
                                  std::vector<std::int64_t> factoryProductIdList);
Context SendFactoryProductCollectMulti(std::vector<std::shared_ptr<Kivra::FactoryProductCollect>> factoryProductList);

// The first request shortens the product's time by one ticket. The other two finish the product at once, for crystals
// or for `ticketCount` tickets.
Context SendFactoryProductTimeSkip(const FactoryData& data, std::int64_t productId, std::int32_t ticketRef);
Context SendFactoryProductFinishNow(const FactoryData& data, std::int64_t productId, std::int32_t costCrystalSum);
Context SendFactoryProductFinishNowByTicket(const FactoryData& data, std::int64_t productId, std::int32_t ticketRef,
                                            std::int32_t ticketCount);

// Removes only the first product of `productIds`. The player gets its materials back.
Context SendFactoryProductRemove(const FactoryData& data, const std::vector<std::int64_t>& productIds,
                                 std::int32_t stuffRefID);
Context SendFactoryProductReorder(const FactoryData& data, std::vector<std::int64_t> productNoList);

}  // namespace NetworkHelper
