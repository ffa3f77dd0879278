#pragma once

#include "sandbox/Act.h"

// What a player has so much of each day. Clients are told when they come in, and do not ask again.
namespace sandbox {

// All of it, for whoever comes in.
void BeginDay(Act& act);

// How many special orders may still come.
Json& SpecialOrdersOfToday(Act& act);
// What a good rank brings lasts for a while. Clients know by its number alone whether there is one.
Json& RankOfToday(Act& act);
// The season's pass, which the player must have. It rises by so much a day.
Json& PassOfToday(Act& act);
// The store has other goods for each player. False when they have today's.
bool BringGoodsOfToday(Act& act);
// The player wants others still.
void ChangeGoodsOfToday(Act& act);

// Those that the player lends at friends' makers. Clients lend none while they know of none.
Json& RestHands(Act& act);
// The next one, if its time has come. Clients ask for it only when they are there at that moment.
void BringTreasureBox(Act& act);
// Bags go, sales begin and end, cards are free and wheels turn again.
Json& RefreshBags(Act& act);

}  // namespace sandbox
