#pragma once

#include "sandbox/World.h"

// Events and other things that come again. Their next turn begins without a restart, because servers and clients may
// run for weeks.
namespace sandbox {

class Servers;

// Returns today's date as a text ("2027-01-31"). Unlike a DateTime, the text is not moved when a clock that was ahead
// is put back.
Json Today();
// Returns true once for each day, or month, of the calendar, and notes it in `last`. If a clock that was ahead is put
// back, returns false until the next day or month.
bool NoteDay(Json& last);
bool NoteMonth(Json& last);

// If the event has ended, moves its dates on to its present turn and returns true. An event without a beginning comes
// for another week. `isHeld` means that a player takes part in it: then it ends only with its last date, because there
// may be prizes to fetch.
bool BeginAnew(Json& thing, bool isHeld = false);

// Throws if an event of the file lacks the field that identifies it.
void RequireKeys(const Json& events);

// Begins the next turn of each event in Events.json that has ended, and deletes the player's progress in its last turn.
// Adds events that are new in the file.
void TurnEvents(World& world, Player& player);

// Once a day, resets the towns that nobody plays, unless somebody other than `visitor` is there. Before that, players
// get what they have earned there. In the players' own towns, only the fish get hungry again.
void CareForTowns(Servers& servers, Player& visitor);

}  // namespace sandbox
