#pragma once

#include "sandbox/Design.h"

namespace sandbox {

// Adds all lessons to a player's bag as closed ones if it has no `Tutorials`, because the client wants to read all of
// them. The bag of a player who needs no lessons is kept without the list, so that lessons which are written later are
// closed, too.
void ListLessons(Design& design, Json& bag);
// Whether the player is new. New players have enough to look at without post and calendars.
bool IsNewcomer(const Json& bag);
// Whether the player has finished the last lesson of the main line. Lessons beside it may never come: one needs a hired
// worker.
bool IsMainLineOver(Design& design, const Json& bag);
// Removes the list of lessons from the bag if all lessons of the table are over.
void ForgetLessons(Design& design, Json& bag);

}  // namespace sandbox
