#include "sandbox/Answers.h"
#include "sandbox/rules/Calendars.h"
#include "sandbox/rules/Ledger.h"

#include <algorithm>

namespace sandbox {
namespace {

// Returns the price in crystals of making up for a missed day. `left` is how many more days the player can make up for.
int PriceOfFilling(Act& act, int left) {
  return left < 1 || left > 3 ? 0 : act.Design.Constant("AttendanceBasicExtraAttendCost" + std::to_string(4 - left));
}

void RequireNextDay(Act& act, int day, int last) {
  if (day == last) act.Refuse("BadDayNo");  // the button was touched twice
  act.Require(day == last + 1, "BadDayNo", "leaves out a day");
}

// Attends a day in the month's calendar. If `isMissed`, it is an earlier day, which a player who has come today can
// make up for.
void AttendMonth(Act& act, bool isMissed) {
  // Updates the calendars, so that a player who stays in town over midnight need not leave and come back.
  TurnMonth(act.Me);
  TurnCalendars(act.World, act.Me);
  const Json& month = act.Bag["AttendanceBasic"];
  Json* progress = ProgressIn(act.Bag, {"AttendanceBasic"});
  act.Require(progress, "BadMonth", "attends a calendar that there is not");
  if (act.Asked("Month") != Number(month, "Month")) act.Refuse("BadMonth");  // touched just as the month ended
  int day = act.Asked("DayNo"), last = Number(*progress, "LastAttendDayNo");
  RequireNextDay(act, day, last);
  const Json& days = List(month, "DayList");
  int missed = Number(*progress, "CanExtraAttendDayNo");
  if (isMissed) {
    int left = Number(*progress, "RemainExtraCount");
    if (day > missed) act.Refuse("BadExtraAttend");
    if (left < 1) act.Refuse("UnderflowRemainExtraCount");
    Pay(act, Money::Crystal, PriceOfFilling(act, left));
    (*progress)["RemainExtraCount"] = left - 1;
  } else {
    if (day > Number(*progress, "CanAttendDayNo")) act.Refuse("BadAttend");
    NoteAttendance(act.World, act.Me, {"AttendanceBasic"});
    // The day of the first sign-in counts only if the player takes its present, because there is no calendar at first.
    act.Me.Account["DaysBeforeFirst"] = std::min(Number(act.Me.Account, "DaysBeforeFirst"), Now().Day() - day);
    missed = LastDayToMakeUpFor(act.Me);
  }
  auto present = std::find_if(days.begin(), days.end(), [day](const Json& each) { return each["DayNo"] == day; });
  if (present == days.end()) act.Refuse("BadAttendanceDayData");
  progress->update(
      {{"LastAttendDayNo", day}, {"CanAttendDayNo", day}, {"CanExtraAttendDayNo", missed > day ? missed : 0}});
  GiveContents(act, *present);
  act.Tell("AttendanceBasicChangeState", *progress);
}

// Returns the days of an event, from its record or from the tables.
std::vector<Json> DaysOf(Act& act, const Calendar& calendar, const Json& event) {
  const Json& listed = List(event, "DayList");
  std::vector<Json> days(listed.begin(), listed.end());
  if (calendar.Name != "AttendanceStarter") return days;
  for (auto& [key, row] : act.Design.Rows("AttendanceStarterDay")) {
    if (Number(row, "AttendanceStarter") != calendar.Ref) continue;
    days.push_back(row);
    days.back()["DayNo"] = row["Day"];
  }
  return days;
}

Json EventOf(Act& act, const Calendar& calendar) {
  if (calendar.Name == "AttendanceStarter") return act.Row("AttendanceStarter", calendar.Ref);
  if (calendar.Name == "AttendanceComebackEvent") return act.Bag.value("AttendanceComebackEvent", Json::object());
  const Json* event = Find(act.Bag["AttendanceEventList"], "AttendanceEventRef", calendar.Ref);
  return event ? *event : Json::object();
}

void AttendEvent(Act& act, const std::string& name, bool isFinish) {
  TurnCalendars(act.World, act.Me);
  Calendar calendar{name, act.Asked(name + "Ref")};
  Json* progress = ProgressIn(act.Bag, calendar);
  const Json event = EventOf(act, calendar);
  act.Require(progress && !event.empty(), "BadAttendanceObj", "attends an event that there is not");
  bool isOver = event.contains("EndAt") ? Date(event, "EndAt") <= Now() : Date(*progress, "ExpireAt") <= Now();
  if (isOver) act.Refuse("BadEventPeriod BadPeriod");
  auto days = DaysOf(act, calendar, event);
  int last = Number(*progress, "LastAttendDayNo");
  if (isFinish) {
    if (last < std::ssize(days)) act.Refuse("NotComplete");
    if (progress->value("CompleteRewarded", false)) act.Refuse("AlreadyRewarded");
    (*progress)["CompleteRewarded"] = true;
    GiveContents(act, event);
  } else {
    int day = act.Asked("DayNo");
    RequireNextDay(act, day, last);
    if (day > Number(*progress, "CanAttendDayNo")) act.Refuse("BadAttend");
    (*progress)["LastAttendDayNo"] = day;
    NoteAttendance(act.World, act.Me, calendar);
    for (const Json& each : days) {
      if (each["DayNo"] == day) GiveContents(act, each);
    }
  }
  act.Tell(name + "ChangeState", *progress);
}

}  // namespace

// The calendars with presents for the days on which a player comes.
void AddAttendanceAnswers(Answers& answers) {
  answers.On("AttendanceBasicAttendReq", [](Act& act) { AttendMonth(act, false); });
  answers.On("AttendanceBasicExtraAttendReq", [](Act& act) { AttendMonth(act, true); });
  for (std::string name : {"AttendanceEvent", "AttendanceComebackEvent", "AttendanceStarter"}) {
    answers.On(name + "AttendReq", [name](Act& act) { AttendEvent(act, name, false); });
    answers.On(name + "RewardReq", [name](Act& act) { AttendEvent(act, name, true); });
  }
}

}  // namespace sandbox
