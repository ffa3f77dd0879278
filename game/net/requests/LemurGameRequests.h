#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

// The lemur game: hosting one, joining it, breaking its gems, and its result.
namespace NetworkHelper {

Context SendLemurGameAdd();
Context SendLemurGameStart();
Context SendLemurGamePlayerJoin();
// Calls for players in the chat.
Context SendLemurGameNoticeSend();
Context SendLemurGamePlayerHit(std::int32_t gemNo, std::int32_t gemRefID);
// The result's screen opens when there is something to collect.
Context SendLemurGameResultInfo();
// The callback runs after every result.
Context SendLemurGameRewardCollect(engine::Vector2 screenPos, GOAction<>::Pointer nextFun);

}  // namespace NetworkHelper
