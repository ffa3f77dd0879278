#pragma once

#include "game/net/requests/Context.h"

#include <vector>

class AssetBasketData;
class FactoryData;

// What factories make. Whoever asks about one factory holds its lock, and hands that to the context.
namespace NetworkHelper {

Context SendFactoryProductAdd(const FactoryData& data, std::int32_t itemRefId);
// The basket has what the player has seen flying already. Nobody shows the products until the answer has been applied.
Context SendFactoryProductCollect(std::shared_ptr<AssetBasketData> assetBasket, const FactoryData& data,
                                  std::vector<std::int64_t> factoryProductIdList);
Context SendFactoryProductCollectMulti(std::vector<std::shared_ptr<Kivra::FactoryProductCollect>> factoryProductList);

// One ticket's time less; done at once for crystals; for so many tickets.
Context SendFactoryProductTimeSkip(const FactoryData& data, std::int64_t productId, std::int32_t ticketRef);
Context SendFactoryProductFinishNow(const FactoryData& data, std::int64_t productId, std::int32_t costCrystalSum);
Context SendFactoryProductFinishNowByTicket(const FactoryData& data, std::int64_t productId, std::int32_t ticketRef,
                                            std::int32_t ticketCount);

// Only the first one is removed; its materials come back.
Context SendFactoryProductRemove(const FactoryData& data, const std::vector<std::int64_t>& productIds,
                                 std::int32_t stuffRefID);
Context SendFactoryProductReorder(const FactoryData& data, std::vector<std::int64_t> productNoList);

}  // namespace NetworkHelper
