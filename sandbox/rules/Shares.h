#pragma once

#include "sandbox/Act.h"

// What players get for what they have begun in somebody else's town. It waits for no owner, who may never come back.
namespace sandbox {

// Who has lent a hand at a maker finds their share in the post, once.
void PayHander(Act& act, Json& maker);
// Any other help in somebody's town, by a Type of ThanksReward, brings thanks and a few coins by mail: once a day.
void ThankHelper(Act& act, const std::string& help);
// What the player has won in that town's ladder game and not fetched comes by mail.
void SendLadderPrizes(Act& act, Player& winner, std::int64_t townId, Json& game);
// Both, for everybody. The last time, before the town begins anew, also for what is not finished yet.
void PayShares(Act& act, std::int64_t townId, Json& town, bool isLast = false);

}  // namespace sandbox
