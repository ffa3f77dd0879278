#pragma once

#include "sandbox/Act.h"

#include <string>

namespace sandbox {

// Puts a mail, {Title, Message, Coin, Stuff ...}, into a player's mailbox, even if they are not signed in.
void SendMail(Act& act, Player& player, Json mail);
// Sends the player the prize for this rank in a contest. `prizes` are rows with a RankMin and a RankMax. Some ranks win
// nothing.
void SendPrize(Act& act, Player& player, const Json& prizes, int rank, const std::string& contest);
// Puts a mail into the player's second mailbox, which is for mail that comes through friends. `design` is the mail's
// row in SocialMail. Clients ask for this mail by themselves.
void SendSocialMail(Act& act, Player& player, int design, Json mail);
// Removes expired mail from the player's two mailboxes.
void ThrowAwayOldMail(Player& player);

}  // namespace sandbox
