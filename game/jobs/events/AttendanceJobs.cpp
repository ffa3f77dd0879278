/*
 * Keeps the player's progress in four kinds of attendance calendars: the basic one, those of
 * events, the comeback one and the starter one. The Apply jobs copy the progress sent by the
 * server into the player's data. OpenNextDays() works out the same progress locally when the
 * server's clock passes midnight. Each of these paths ends with UpdateEventDataAndUI(), after the
 * data has been written, so that the screens read the new values.
 */
#include "game/jobs/events/AttendanceJobs.h"

#include "game/data/DataManager.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/jobs/EventJobs.h"
#include "game/jobs/player/BoardOrderJobs.h"
#include "schema/design/Attendance.h"
#include "schema/wire/Attendance.h"

namespace Jobs {

engine::Routine ApplyAttendanceChanges(Changes<Kivra::AttendanceBasicChangeBase> changes) {
  for (const auto& change : changes) {
    if (const auto& state = change->AttendanceBasicChangeState()) {
      // A state without progress leaves the known progress alone, unlike in the comeback calendar.
      if (state->AvatarAttendanceBasic()) Me().AvatarAttendance = state->AvatarAttendanceBasic();
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplyAttendanceEventChanges(Changes<Kivra::AttendanceEventChangeBase> changes) {
  MyAvatarData& me = Me();
  for (const auto& change : changes) {
    if (const auto& state = change->AttendanceEventChangeState()) {
      const auto& now = state->AvatarAttendanceEvent();
      if (!now) continue;
      auto known = std::ranges::find(me.AvatarAttendanceEvents, now->AttendanceRef(),
                                     &Kivra::AvatarAttendanceEvent::AttendanceRef);
      // Only replaces progress the player already has. An event that isn't in the list is ignored
      // and not added.
      if (known != me.AvatarAttendanceEvents.end()) *known = now;
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplyAttendanceComebackEventChanges(Changes<Kivra::AttendanceComebackEventChangeBase> changes) {
  for (const auto& change : changes) {
    // A change without progress ends the calendar for this player.
    if (const auto& state = change->AttendanceComebackEventChangeState()) {
      Me().AvatarAttendanceComebackEvent = state->AvatarAttendanceComebackEvent();
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplyAttendanceStarterChanges(Changes<Kivra::AttendanceStarterChangeBase> changes) {
  // The values are written into the existing progress, so a player without a starter calendar gets
  // none from a change.
  auto starter = Me().AvatarAttendanceStarter;
  for (const auto& change : changes) {
    if (const auto& state = change->AttendanceStarterChangeState()) {
      if (!starter) continue;
      starter->SetCanAttendDayNo(state->CanAttendDayNo());
      starter->SetCompleteRewarded(state->CompleteRewarded());
      starter->SetLastAttendDayNo(state->LastAttendDayNo());
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

// Allows attending the day after the last attended one, but no day beyond the end of the calendar.
// With 28 days, a last day of 6 opens day 7, and a last day of 28 gives min(29, 28), which stays
// at 28. The cap is applied before the value is narrowed to 16 bits.
template <class Progress>
static void OpenNextDay(Progress& progress, std::size_t days) {
  int next = progress.LastAttendDayNo() + 1;
  progress.SetCanAttendDayNo(static_cast<std::int16_t>(std::min(next, static_cast<int>(days))));
}

void OpenNextDays() {
  MyAvatarData& me = Me();
  // Makes repeated calls harmless: until the stored time is reached, nothing happens.
  if (ServerNow() < me.EventData->NextDayAt) return;
  // Moves the limit to the coming midnight. A call at 00:05 sets it to 00:00 of the following day,
  // so the calendars open once a day.
  me.EventData->NextDayAt = ServerNow().Date().AddDays(1);
  RenewSpecialOrders();
  // The calendar of a new month arrives with the next sign-in or visit.
  if (me.Attendance && me.AvatarAttendance && me.Attendance->Month() == ServerNow().Month()) {
    OpenNextDay(*me.AvatarAttendance, me.Attendance->DayList().size());
    me.AvatarAttendance->SetCanExtraAttendDayNo(0);  // no missed day can be filled in before today's present is taken
  }
  for (const auto& event : me.AttendanceEvents) {
    auto mine =
        FindBy(me.AvatarAttendanceEvents, &Kivra::AvatarAttendanceEvent::AttendanceRef, event->AttendanceEventRef());
    // Events for which the player has no progress are left out.
    if (mine) OpenNextDay(*mine, event->DayList().size());
  }
  if (me.AttendanceComebackEvent && me.AvatarAttendanceComebackEvent) {
    OpenNextDay(*me.AvatarAttendanceComebackEvent, me.AttendanceComebackEvent->DayList().size());
  }
  if (const auto& starter = me.AvatarAttendanceStarter) {
    const auto& days = Designs().AttendanceStarterDay->Records();
    // The length of this calendar isn't stored with the progress. It is found by counting the day
    // records that refer to the player's starter calendar.
    OpenNextDay(*starter, std::ranges::count_if(days, [&](const auto& day) {
      return day.second->AttendanceStarter() == starter->AttendanceStarterRef();
    }));
  }
  UpdateEventDataAndUI();
}

}  // namespace Jobs
