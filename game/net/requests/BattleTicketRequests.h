#pragma once

#include "game/net/requests/RequestFrame.h"

// The season's pass. (The beginning of it.)
namespace NetworkHelper {

Context SendGetBattleTicketInfoReq();

}  // namespace NetworkHelper
