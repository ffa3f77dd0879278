#pragma once

#include "sandbox/Act.h"

#include <string>

namespace sandbox {

// Puts a letter of the operators into a player's mailbox, wherever they are: {Title, Message, Coin, Stuff ...}.
void SendMail(Act& act, Player& player, Json mail);
// The same with what this place in a contest is worth, by rows with a RankMin and a RankMax. Most places win nothing.
void SendPrize(Act& act, Player& player, const Json& prizes, int rank, const std::string& contest);
// Into the other box, for what comes of friends: a row of SocialMail says what it is. Clients ask for it by themselves.
void SendSocialMail(Act& act, Player& player, int design, Json mail);
// What has run out leaves the player's two mailboxes.
void ThrowAwayOldMail(Player& player);

}  // namespace sandbox
