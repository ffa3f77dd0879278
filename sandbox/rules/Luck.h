#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// Returns a random number from 0 to `count` - 1. All are equally likely.
int Draw(Act& act, std::int64_t count);
int DrawBetween(Act& act, int least, int most);
// Returns one of the rows at random. The column `weight` says how likely each is.
const Json& DrawOne(Act& act, const Json& rows, const char* weight);

// Draws `count` prizes of a card bag, each as likely as its row says, and gives them to the player. Returns the numbers
// of their rows.
Json DrawPrizes(Act& act, int card, int count);

}  // namespace sandbox
