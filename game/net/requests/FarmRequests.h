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

// Plots, and the work on them. A callback runs after every answer, behind the answer's own jobs.
namespace NetworkHelper {

using FarmNumbers = std::vector<std::int32_t>;
// What star seeds have become, and how many of each.
using StarProducts = std::vector<std::pair<std::int32_t, std::int32_t>>;

Context SendFarmAdd(std::int32_t farmRefId, std::shared_ptr<Kivra::GrPos> pos, GOAction<bool>::Pointer nextFun,
                    std::shared_ptr<Kivra::AvatarMoneyPay> cost);
Context SendFarmMove(std::int32_t farmNo, std::shared_ptr<Kivra::GrPos> pos, GOAction<bool>::Pointer nextFun);
Context SendFarmRemove(std::int32_t farmNo);
// A decoration, just before it is placed. Only one of the two callbacks runs.
Context SendArtifactItemBuy(std::int32_t artifactRefId, GOAction<>::Pointer nextFun, GOAction<>::Pointer failFun,
                            std::shared_ptr<Kivra::AvatarMoneyPay> cost);

Context SendFarmCropAdd(std::shared_ptr<AssetBasketData> assetBasket, std::int32_t cropRefID, FarmNumbers targetList,
                        Kivra::Blueprint::GoldenSeedWeatherType weatherType);
// Without a seed, for crystals.
Context SendFarmCropAddByDia(std::int32_t cropRefID, std::int32_t farmNo);
Context SendFarmCropFinishNow(std::int32_t farmNo, std::int32_t cropRef, std::int32_t crystalCost);
// The rewards fly from that place; when there are stars to show, after the show.
Context SendFarmCropCollect(std::shared_ptr<AssetBasketData> assetBasket, FarmNumbers targetList, StarProducts products,
                            engine::Vector3 position, Core::Action<Kivra::FarmResult> ackHandler);
Context SendFarmCropCollectMulti(FarmNumbers targetList);
// Locks the plot. The caller unlocks it.
Context SendFarmCropWater(std::int32_t farmNo, engine::Vector3 position, Core::Action<Kivra::FarmResult> ackHandler);
// The server is to choose what a ripe star seed has become.
Context SendStarProductPreCaculate(std::int32_t farmId);

// On the guild's land. What changes there comes as news, after the answer.
Context SendAssociationFarmCropAdd(std::shared_ptr<AssetBasketData> assetBasket, std::int32_t cropRefID,
                                   FarmNumbers targetList, std::int32_t assid);
Context SendGuildFarmCropCollect(FarmNumbers targetList, std::int32_t assId);
Context SendGuildFarmCropWater(std::int32_t farmNo, std::int32_t assId,
                               Core::Action<Kivra::AssociationResult> ackHandler);

// The right to collect all crops, or all products, at once for a while.
Context SendMultiCollectBuy(std::int32_t multiCollectRef);

}  // namespace NetworkHelper
