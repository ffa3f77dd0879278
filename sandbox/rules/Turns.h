#pragma once

#include "sandbox/World.h"

// What comes again. It turns when somebody comes in: servers may run for weeks, and so may a client.
namespace sandbox {

class Servers;

// Today as it is noted ("2027-01-31"), which is no moment: it does not move when a clock that was ahead is put back.
Json Today();
// True once a day, or month, of the calendar. After such a clock there is nothing new until the next one.
bool NoteDay(Json& last);
bool NoteMonth(Json& last);

// Something that ends begins anew at once, as often as it has ended since. What has no beginning comes for another
// week. While somebody holds a part in it, it stays until its last date, for there may be prizes to fetch. False while
// it runs.
bool BeginAnew(Json& thing, bool isHeld = false);

// Throws when an event of the file has nothing by which it is known.
void RequireKeys(const Json& events);

// Whatever Events.json dates. What the player had reached in the last turn goes with it, and events that are new in the
// file begin now.
void TurnEvents(World& world, Player& player);

// The towns that nobody plays are harvested, emptied and filled once a day, unless somebody else is there. Players get
// first what they have coming from there.
void CareForTowns(Servers& servers, Player& visitor);

}  // namespace sandbox
