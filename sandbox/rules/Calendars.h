#pragma once

#include "sandbox/World.h"

#include <string>

// The calendars of presents: a day can be attended on each day of the real world.
namespace sandbox {

// One of them: "AttendanceBasic", "AttendanceEvent", "AttendanceComebackEvent" or "AttendanceStarter". The number tells
// events apart.
struct Calendar {
  std::string Name;
  int Ref = 0;
};

// Whoever has been away for a week, and is no newcomer, is back in their house, and gets the calendar of those who come
// back, each time anew. True on the day on which it begins.
bool WelcomeBack(World& world, Player& player);
// With each month the calendar begins anew.
void TurnMonth(Player& player);
// By today. Nobody has missed what was before their first day.
int LastDayToMakeUpFor(const Player& player);
// A new day may have begun since the player last attended.
void TurnCalendars(World& world, Player& player);
void NoteAttendance(World& world, const Player& player, const Calendar& calendar);
// How far the player is in it. Nothing when there is no such calendar.
Json* ProgressIn(Json& bag, const Calendar& calendar);

}  // namespace sandbox
