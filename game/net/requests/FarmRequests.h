#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

#include <utility>
#include <vector>

namespace Kivra {
enum class AssociationResult : std::int32_t;
enum class FarmResult : std::int32_t;
}  // namespace Kivra
class AssetBasketData;

// Requests about plots and the work on them. Unless a comment says otherwise, callbacks run after every answer, when
// the answer's own jobs have run.
namespace NetworkHelper {

using FarmNumbers = std::vector<std::int32_t>;
// The products that star seeds have become, each with its count.
using StarProducts = std::vector<std::pair<std::int32_t, std::int32_t>>;

Context SendFarmAdd(std::int32_t farmRefId, std::shared_ptr<Kivra::GrPos> pos, GOAction<bool>::Pointer nextFun,
                    std::shared_ptr<Kivra::AvatarMoneyPay> cost);
Context SendFarmMove(std::int32_t farmNo, std::shared_ptr<Kivra::GrPos> pos, GOAction<bool>::Pointer nextFun);
Context SendFarmRemove(std::int32_t farmNo);
// Buys a decoration just before it is placed. Calls `nextFun` after success, or else `failFun`.
Context SendArtifactItemBuy(std::int32_t artifactRefId, GOAction<>::Pointer nextFun, GOAction<>::Pointer failFun,
                            std::shared_ptr<Kivra::AvatarMoneyPay> cost);

Context SendFarmCropAdd(std::shared_ptr<AssetBasketData> assetBasket, std::int32_t cropRefID, FarmNumbers targetList,
                        Kivra::Blueprint::GoldenSeedWeatherType weatherType);
// Sows a crop without a seed, for crystals.
Context SendFarmCropAddByDia(std::int32_t cropRefID, std::int32_t farmNo);
Context SendFarmCropFinishNow(std::int32_t farmNo, std::int32_t cropRef, std::int32_t crystalCost);
// The rewards fly in from `position`. If the player is first shown the `products` of star seeds, the rewards come after
// that.
Context SendFarmCropCollect(std::shared_ptr<AssetBasketData> assetBasket, FarmNumbers targetList, StarProducts products,
                            engine::Vector3 position, Core::Action<Kivra::FarmResult> ackHandler);
Context SendFarmCropCollectMulti(FarmNumbers targetList);
// Locks the plot. The caller has to unlock it.
Context SendFarmCropWater(std::int32_t farmNo, engine::Vector3 position, Core::Action<Kivra::FarmResult> ackHandler);
// Asks the server to choose the product of a ripe star seed.
Context SendStarProductPreCaculate(std::int32_t farmId);

// Requests for the guild's land. The changes there follow as notices after the answer.
Context SendAssociationFarmCropAdd(std::shared_ptr<AssetBasketData> assetBasket, std::int32_t cropRefID,
                                   FarmNumbers targetList, std::int32_t assid);
Context SendGuildFarmCropCollect(FarmNumbers targetList, std::int32_t assId);
Context SendGuildFarmCropWater(std::int32_t farmNo, std::int32_t assId,
                               Core::Action<Kivra::AssociationResult> ackHandler);

// Buys the right to collect all crops, or all products, at once for a limited time.
Context SendMultiCollectBuy(std::int32_t multiCollectRef);

}  // namespace NetworkHelper
