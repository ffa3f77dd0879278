#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

// Requests to host the lemur game, to join it, to break its gems and to get its result.
namespace NetworkHelper {

Context SendLemurGameAdd();
Context SendLemurGameStart();
Context SendLemurGamePlayerJoin();
// Invites players in the chat.
Context SendLemurGameNoticeSend();
Context SendLemurGamePlayerHit(std::int32_t gemNo, std::int32_t gemRefID);
// Fetches the game's result, and opens its screen if there is a reward to collect.
Context SendLemurGameResultInfo();
// Calls `nextFun` after every answer.
Context SendLemurGameRewardCollect(engine::Vector2 screenPos, GOAction<>::Pointer nextFun);

}  // namespace NetworkHelper
