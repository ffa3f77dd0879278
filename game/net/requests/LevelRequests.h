#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>

// Requests that collect rewards for levels, achievements and collections, or open new land.
namespace NetworkHelper {

// Collects the rewards of all levels after `oldLevel`, one after the other, each with its own celebration.
Context SendLevelRewardCollect(std::int32_t oldLevel, std::int32_t newLevel);
Context SendLevelGuideRewardCollectAck(std::int32_t levelGuideRef);

// `stuffType` is the storage that is shown if the reward does not fit. Calls `ackHandler` after every answer.
Context SendAchievementRewardCollect(std::int32_t achievementRef, std::int32_t groupRef,
                                     Kivra::Blueprint::StuffType stuffType, engine::Vector2 pos,
                                     GOAction<>::Pointer ackHandler);
Context SendItemCountCollectionRewardCollect(Kivra::Blueprint::ItemCountCollectionType collectionType,
                                             std::int32_t collectionRefID, engine::Vector2 pos);
// Calls `equipHandler` only after success.
Context SendFurnitureCollectionReward(std::int32_t collectionRefID, GOAction<>::Pointer equipHandler);
// Collects the reward for rating the game in the store.
Context SendMarketReviewRewardCollect(Kivra::MarketType marketType);

Context SendSiteOpen(std::int32_t slotId, GOAction<>::Pointer nextFun);

}  // namespace NetworkHelper
