#pragma once

#include "game/net/requests/Context.h"

// The player's account and the push service. (The beginning of it.)
namespace NetworkHelper {

// Tells the entry point which token the push service has given this device.
void SendFireBaseToken();
// What the operators have to tell in the banner.
void NoticeReq();
// What the player has as a patron of the game.
Context SendVipRead();
// Where the tokens of the wallet are kept.
Context GetContractInfoReq();

}  // namespace NetworkHelper
