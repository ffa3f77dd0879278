#pragma once

#include "sandbox/World.h"

#include <string>

// The calendars of presents for the days on which a player comes.
namespace sandbox {

// One calendar. Name is "AttendanceBasic", "AttendanceEvent", "AttendanceComebackEvent" or "AttendanceStarter". Ref
// tells calendars of the same name apart.
struct Calendar {
  std::string Name;
  int Ref = 0;
};

// Notes that the player is here. If they were away for long and are no newcomer, they begin in their house and get a
// new calendar for players who come back. Returns true on the day on which that calendar begins.
bool WelcomeBack(World& world, Player& player);
// Begins the monthly calendar anew when the month has changed.
void TurnMonth(Player& player);
// Returns the last day of the monthly calendar that the player can have attended by today. Days before the player's
// first one do not count as missed.
int LastDayToMakeUpFor(const Player& player);
// Opens the next day of each calendar, unless the player has already attended today.
void TurnCalendars(World& world, Player& player);
void NoteAttendance(World& world, const Player& player, const Calendar& calendar);
// Returns the player's progress in the calendar, or nullptr if there is no such calendar.
Json* ProgressIn(Json& bag, const Calendar& calendar);

}  // namespace sandbox
