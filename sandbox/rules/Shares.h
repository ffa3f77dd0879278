#pragma once

#include "sandbox/Act.h"

// What players get for work and games in somebody else's town. It comes by mail without waiting for the owner, who may
// never come back.
namespace sandbox {

// Sends the player who has lent a hand at this maker their share by mail, once.
void PayHander(Act& act, Json& maker);
// Thanks the player by mail, with a few coins, for help in somebody's town: once a day for each town and kind of help.
// `help` is a Type of ThanksReward.
void ThankHelper(Act& act, const std::string& help);
// Sends the player by mail what they have won in that town's ladder game and not fetched.
void SendLadderPrizes(Act& act, Player& winner, std::int64_t townId, Json& game);
// Sends all players their shares and prizes from this town. `isLast` is true before the town is reset: then unfinished
// work is paid, too.
void PayShares(Act& act, std::int64_t townId, Json& town, bool isLast = false);

}  // namespace sandbox
