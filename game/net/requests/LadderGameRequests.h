#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

class AssetArgs;

// The ladder game: a lottery that one player hosts for others.
namespace NetworkHelper {

Context SendLadderGameSlotAdd();
Context SendLadderGameOpen(std::int16_t slotCount, Kivra::LadderGamePlayerTarget playerTarget, std::int32_t feeRefID,
                           std::int16_t feeItemCount);
Context SendLadderGameNotice();
// The set carries the id of the effect with which the fee has left the screen.
Context SendLadderGameJoin(std::int16_t slotNo, std::int64_t guildID, const AssetArgs& assetArgs);
// The host starts it.
Context SendLadderGameClose();
Context SendLadderGameRewardCollect(std::int16_t slotNo, engine::Vector2 fxPos);
Context SendLadderGameCommissionCollect(engine::Vector2 fxPos);
Context SendLadderGameCoolTimeSkip(std::int32_t costCrystal);

}  // namespace NetworkHelper
