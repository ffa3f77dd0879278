#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// So many prizes of a card bag, each as likely as its row says. The player gets them; gives their numbers.
Json DrawPrizes(Act& act, int card, int count);
// One of the rows, by that column.
const Json& DrawOne(const Json& rows, const char* weight, unsigned luck);
// Another number for each draw, and the same ones when a test is played again.
unsigned NextLuck();

}  // namespace sandbox
