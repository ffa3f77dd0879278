#pragma once

#include "sandbox/Act.h"

#include <string>

namespace sandbox {

// Puts a letter of the operators into a player's mailbox, wherever they are: {Title, Message, Coin, Stuff ...}.
void SendMail(Act& act, Player& player, Json mail);
// The same with what this place in a contest is worth, by rows with a RankMin and a RankMax. Most places win nothing.
void SendPrize(Act& act, Player& player, const Json& prizes, int rank, const std::string& contest);
// What has run out leaves the player's two mailboxes.
void ThrowAwayOldMail(Player& player);

}  // namespace sandbox
