#pragma once

#include "sandbox/Act.h"

// What a player has so much of each day. Clients are told when they come in, and do not ask again.
namespace sandbox {

// All of it, for whoever comes in.
void BeginDay(Act& act);

// How many special orders may still come.
Json& SpecialOrdersOfToday(Act& act);
// The season's pass, which the player must have. It rises by so much a day.
Json& PassOfToday(Act& act);
// The store has other goods for each player. False when they have today's.
bool BringGoodsOfToday(Act& act);
// The player wants others still.
void ChangeGoodsOfToday(Act& act);

}  // namespace sandbox
