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

// The work with livestock.
namespace NetworkHelper {

using LivestockList = std::vector<std::shared_ptr<Kivra::RanchLiveStock>>;
// How requests name an animal.
std::shared_ptr<Kivra::RanchLiveStock> AddressOf(const LivestockData& animal);

// The handler runs after every result.
Context SendLivestockBuy(std::int32_t livestockRef, std::int32_t ranchNo, GOAction<bool>::Pointer ackHandler,
                         std::shared_ptr<Kivra::AvatarMoneyPay> cost);
// The basket has what the player was shown already. The handler runs only after a success.
Context SendLivestockFeedPut(std::shared_ptr<AssetBasketData> assetBasket, LivestockList targetList,
                             Core::Action<> ackHandler);
// The wait ends at once, for crystals. Nothing is sent while the animal is locked.
Context SendLivestockProductFinishNow(std::int16_t livestockNo, std::int32_t ranchNo, std::int32_t crystalCost,
                                      std::shared_ptr<LockableBase> ctrl, GOAction<>::Pointer underflowCrystalHandler);
Context SendLivestockProductCollect(std::shared_ptr<AssetBasketData> assetBasket, LivestockList targetList,
                                    Core::Action<Kivra::LivestockResult> ackHandler);

}  // namespace NetworkHelper
