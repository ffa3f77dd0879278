#pragma once

#include "sandbox/Act.h"

// What players get anew each day, in limited amounts. Clients are told of it when the player arrives.
namespace sandbox {

// Called when a player arrives. Renews all that is listed below.
void BeginDay(Act& act);

// Returns how many special orders may still come today.
Json& SpecialOrdersOfToday(Act& act);
// Returns the player's rank among the patrons, and clears it once it has expired. Clients know by its number alone
// whether there is one.
Json& RankOfToday(Act& act);
// Returns the season's pass, which the player must have. On a new day, resets the experience that counts towards the
// daily limit.
Json& PassOfToday(Act& act);
// Puts today's goods into the store, which are different for each player. Returns false if the player already has them.
bool BringGoodsOfToday(Act& act);
// Replaces today's goods in the store.
void ChangeGoodsOfToday(Act& act);

// Refills and returns the player's HandInfo, which says how often they can still help at friends' makers. Clients that
// lack it let the player help nobody.
Json& RestHands(Act& act);
// Brings the next treasure box if its time has come. Clients ask for it only if they are running at that moment.
void BringTreasureBox(Act& act);
// Removes expired card bags; updates sales, free draws and daily limits. Returns the bags.
Json& RefreshBags(Act& act);

}  // namespace sandbox
