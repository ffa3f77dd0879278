#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

class AssetArgs;

// Requests about the ladder game, a lottery that one player hosts for others.
namespace NetworkHelper {

Context SendLadderGameSlotAdd();
Context SendLadderGameOpen(std::int16_t slotCount, Kivra::LadderGamePlayerTarget playerTarget, std::int32_t feeRefID,
                           std::int16_t feeItemCount);
Context SendLadderGameNotice();
// `assetArgs` has the id of the effect that shows the player paying the fee.
Context SendLadderGameJoin(std::int16_t slotNo, std::int64_t guildID, const AssetArgs& assetArgs);
// Sent by the host to start the game.
Context SendLadderGameClose();
Context SendLadderGameRewardCollect(std::int16_t slotNo, engine::Vector2 fxPos);
Context SendLadderGameCommissionCollect(engine::Vector2 fxPos);
Context SendLadderGameCoolTimeSkip(std::int32_t costCrystal);

}  // namespace NetworkHelper
