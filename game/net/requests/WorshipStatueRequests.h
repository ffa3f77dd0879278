#pragma once

#include "game/net/requests/Context.h"

// The statues that can be worshipped. (The beginning of it.)
namespace NetworkHelper {

// Which ones the player owns, and which are tokens.
void SendGetWorShipStatueSbtReq();

}  // namespace NetworkHelper
