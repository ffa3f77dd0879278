#pragma once

#include "sandbox/Design.h"

namespace sandbox {

// A player's bag without `Tutorials` is that of somebody who needs no lessons, and so it is kept: those that are
// written later are behind them, too. The client wants to read all of them.
void ListLessons(Design& design, Json& bag);
// Has enough to look at without post and calendars.
bool IsNewcomer(const Json& bag);
// Whether the player has had the last one of the main line. Those beside it may never come: one wants a hired worker.
bool IsMainLineOver(Design& design, const Json& bag);
// Takes the list away once all of the table's lessons are over.
void ForgetLessons(Design& design, Json& bag);

}  // namespace sandbox
