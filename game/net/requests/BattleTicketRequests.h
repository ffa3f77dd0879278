#pragma once

#include "game/net/requests/Context.h"

// The season's pass.
namespace NetworkHelper {

// How far the player has come.
Context SendGetBattleTicketInfoReq();
// The season's levels, lottery and events.
Context SendGetGetBattleTicketCfgReq();
Context SendGetBattleTicketRewardReq(std::int32_t level, bool isAdvance, bool isPrizeAll);
// A draw within a second of the last is not sent.
Context SendGetBattleTicketGachaReq(std::int32_t ticketCost);

}  // namespace NetworkHelper
