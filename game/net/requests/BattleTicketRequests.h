#pragma once

#include "game/net/requests/Context.h"

// Requests about the season's pass.
namespace NetworkHelper {

// Fetches how far the player has come in the season.
Context SendGetBattleTicketInfoReq();
// SendGetGetBattleTicketCfgReq() fetches the season's levels, lottery and events.
Context SendGetGetBattleTicketCfgReq();
Context SendGetBattleTicketRewardReq(std::int32_t level, bool isAdvance, bool isPrizeAll);
// Draws from the season's lottery. Not sent within a second of the last draw.
Context SendGetBattleTicketGachaReq(std::int32_t ticketCost);

}  // namespace NetworkHelper
