#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include <vector>

namespace Kivra {
enum class LivestockResult : std::int32_t;
}
class AssetBasketData;
class LivestockData;

// Requests about the work with livestock.
namespace NetworkHelper {

using LivestockList = std::vector<std::shared_ptr<Kivra::RanchLiveStock>>;
// Returns the numbers by which requests name an animal.
std::shared_ptr<Kivra::RanchLiveStock> AddressOf(const LivestockData& animal);

// Calls `ackHandler` after every answer.
Context SendLivestockBuy(std::int32_t livestockRef, std::int32_t ranchNo, GOAction<bool>::Pointer ackHandler,
                         std::shared_ptr<Kivra::AvatarMoneyPay> cost);
// `assetBasket` has the changes that the player was already shown. Calls `ackHandler` only after success.
Context SendLivestockFeedPut(std::shared_ptr<AssetBasketData> assetBasket, LivestockList targetList,
                             Core::Action<> ackHandler);
// Ends the animal's wait at once, for crystals. `ctrl` is the animal's lock; nothing is sent while it is locked.
Context SendLivestockProductFinishNow(std::int16_t livestockNo, std::int32_t ranchNo, std::int32_t crystalCost,
                                      std::shared_ptr<LockableBase> ctrl, GOAction<>::Pointer underflowCrystalHandler);
Context SendLivestockProductCollect(std::shared_ptr<AssetBasketData> assetBasket, LivestockList targetList,
                                    Core::Action<Kivra::LivestockResult> ackHandler);

}  // namespace NetworkHelper
