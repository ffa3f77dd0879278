#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>

// What the player gets for coming further: levels, achievements, collections, new land.
namespace NetworkHelper {

// Fetches what the levels since the old one bring, one after the other, each with its own celebration.
Context SendLevelRewardCollect(std::int32_t oldLevel, std::int32_t newLevel);
Context SendLevelGuideRewardCollectAck(std::int32_t levelGuideRef);

// The storage is the one that is shown when the reward does not fit. The handler runs after every answer.
Context SendAchievementRewardCollect(std::int32_t achievementRef, std::int32_t groupRef,
                                     Kivra::Blueprint::StuffType stuffType, engine::Vector2 pos,
                                     GOAction<>::Pointer ackHandler);
Context SendItemCountCollectionRewardCollect(Kivra::Blueprint::ItemCountCollectionType collectionType,
                                             std::int32_t collectionRefID, engine::Vector2 pos);
// The handler runs on success only.
Context SendFurnitureCollectionReward(std::int32_t collectionRefID, GOAction<>::Pointer equipHandler);
// For rating the game in the store.
Context SendMarketReviewRewardCollect(Kivra::MarketType marketType);

Context SendSiteOpen(std::int32_t slotId, GOAction<>::Pointer nextFun);

}  // namespace NetworkHelper
