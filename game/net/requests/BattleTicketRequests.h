#pragma once

#include "game/net/requests/Context.h"

// The season's pass. (The beginning of it.)
namespace NetworkHelper {

// How far the player has come; and when the season begins and ends.
Context SendGetBattleTicketInfoReq();
Context SendGetGetBattleTicketCfgReq();

}  // namespace NetworkHelper
