/*
 * Keeps the attendance calendars: which day a player may attend next, and when a calendar starts
 * anew. The progress lies in the player's bag, the day of the last attendance in the world's
 * state. WelcomeBack and TurnMonth can replace progress with an object that lacks CanAttendDayNo,
 * so TurnCalendars has to follow them to open the first day. NoteAttendance then keeps Open from
 * opening another day until the date changes.
 */
#include "sandbox/rules/Calendars.h"

#include "sandbox/rules/Lessons.h"
#include "sandbox/rules/Turns.h"

#include <algorithm>
#include <utility>

namespace sandbox {
namespace {

// The day on which the player last attended. It is kept here because no record of the client has a field for it.
Json& AttendedAt(World& world, const Player& player, const Calendar& calendar) {
  return world
      .State["Society"]["AttendedAt"][std::to_string(player.Id())][calendar.Name + std::to_string(calendar.Ref)];
}

// Opens the day after the last attended one, but none past the end: of 28 days, 4 attended opens
// 5, and 28 attended leaves 28.
void Open(World& world, Player& player, const Calendar& calendar, int days) {
  Json* progress = ProgressIn(player.Bag, calendar);
  Json& last = AttendedAt(world, player, calendar);
  // Before the first attendance this is null, which sorts below a day and so stays null.
  last = std::min(last, Today());  // a later day was noted by a clock that was ahead
  if (!progress || last == Today()) return;
  (*progress)["CanAttendDayNo"] = std::min(Number(*progress, "LastAttendDayNo") + 1, days);
  if (calendar.Name == "AttendanceBasic") (*progress)["CanExtraAttendDayNo"] = 0;
}

}  // namespace

Json* ProgressIn(Json& bag, const Calendar& calendar) {
  if (calendar.Name == "AttendanceEvent") return Find(bag["AvatarAttendanceEventList"], "AttendanceRef", calendar.Ref);
  std::string name = "Avatar" + calendar.Name;
  // Without the test with contains, looking up a missing name would add a null field to the bag.
  return bag.contains(name) && bag[name].is_object() ? &bag[name] : nullptr;
}

bool WelcomeBack(World& world, Player& player) {
  constexpr int kDays = 14;
  const Json last = std::exchange(player.Account["LoginAt"], Now());
  if (last.is_null() || !player.Bag.contains("AttendanceComebackEvent")) return false;
  Json& event = player.Bag["AttendanceComebackEvent"];
  double minutesAway = (Now() - last.get<engine::DateTime>()).TotalMinutes();
  bool isBack = minutesAway >= world.Design.Constant("LoginFreqRarelyTimeMinute") && !IsNewcomer(player.Bag);
  player.Bag["LoginFreq"] = isBack ? "Rarely" : "Normal";
  if (isBack) {
    event.update({{"StartAt", Now().Date()}, {"EndAt", Now().Date().AddDays(kDays)}});
    player.Bag["AvatarAttendanceComebackEvent"] = {{"LastAttendDayNo", 0}};
  }
  // This asks for the date and not for isBack, so that a second login on the first day, after only
  // minutes away, still returns true.
  return Date(event, "StartAt") == Now().Date();
}

void TurnMonth(Player& player) {
  if (!player.Bag.contains("AttendanceBasic")) return;
  constexpr int kDaysToMakeUpFor = 3;
  Json &calendar = player.Bag["AttendanceBasic"], &month = player.Account["MonthOfAttendance"];
  // If no month was noted before and the calendar shows the current month, it is the one with which the world began,
  // and the player keeps their progress in it.
  bool isFirstDay = month.is_null(), isFirst = isFirstDay && calendar["Month"] == Now().Month();
  // Both flags above have to be set before this, because the month noted in the account and the
  // one in the calendar are overwritten from here on.
  bool isNew = NoteMonth(month);
  calendar["Month"] = Now().Month();
  if (!isNew) return;
  Json& progress = player.Bag["AvatarAttendanceBasic"];
  if (!isFirst) progress = {{"LastAttendDayNo", 0}, {"RemainExtraCount", kDaysToMakeUpFor}};
  // A player whose first day is the 10th, with nothing attended, gets 10 here. LastDayToMakeUpFor
  // then returns 0 on the 10th and 2 on the 12th.
  int before = Now().Day() - Number(progress, "LastAttendDayNo");
  player.Account["DaysBeforeFirst"] = isFirstDay ? std::max(before, 0) : 0;
}

int LastDayToMakeUpFor(const Player& player) {
  int days = static_cast<int>(List(player.Bag["AttendanceBasic"], "DayList").size());
  return std::min(Now().Day() - Number(player.Account, "DaysBeforeFirst"), days);
}

void TurnCalendars(World& world, Player& player) {
  auto days = [](const Json& calendar) { return static_cast<int>(List(calendar, "DayList").size()); };
  if (player.Bag.contains("AttendanceBasic")) {
    Open(world, player, {"AttendanceBasic"}, days(player.Bag["AttendanceBasic"]));
  }
  if (player.Bag.contains("AttendanceComebackEvent")) {
    const Json& event = player.Bag["AttendanceComebackEvent"];
    Open(world, player, {"AttendanceComebackEvent", Number(event, "AttendanceComebackEventRef")}, days(event));
  }
  for (const Json& event : List(player.Bag, "AttendanceEventList")) {
    Open(world, player, {"AttendanceEvent", Number(event, "AttendanceEventRef")}, days(event));
  }
  if (const Json* starter = ProgressIn(player.Bag, {"AttendanceStarter"})) {
    int ref = Number(*starter, "AttendanceStarterRef"), count = 0;
    // The length of the starter calendar is not read from a DayList but counted from the rows that
    // name it.
    for (auto& [key, day] : world.Design.Rows("AttendanceStarterDay")) count += Number(day, "AttendanceStarter") == ref;
    Open(world, player, {"AttendanceStarter", ref}, count);
  }
}

void NoteAttendance(World& world, const Player& player, const Calendar& calendar) {
  AttendedAt(world, player, calendar) = Today();
}

}  // namespace sandbox
