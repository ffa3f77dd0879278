#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// A number from 0 up to below that, each as likely.
int Draw(Act& act, std::int64_t count);
int DrawBetween(Act& act, int least, int most);
// One of the rows, by the column that tells how likely each is.
const Json& DrawOne(Act& act, const Json& rows, const char* weight);

// So many prizes of a card bag, each as likely as its row says. The player gets them; gives their numbers.
Json DrawPrizes(Act& act, int card, int count);

}  // namespace sandbox
