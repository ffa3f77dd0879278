#include "game/jobs/events/AttendanceJobs.h"

#include "game/data/DataManager.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/jobs/EventJobs.h"
#include "game/jobs/Lists.h"
#include "game/jobs/player/BoardOrderJobs.h"
#include "schema/design/Attendance.h"
#include "schema/design/Constant.h"
#include "schema/wire/Attendance.h"

using Kivra::Blueprint::ConstantType;

namespace Jobs {

engine::Routine ApplyAttendanceChanges(Changes<Kivra::AttendanceBasicChangeBase> changes) {
  for (const auto& change : changes) {
    if (const auto& state = change->AttendanceBasicChangeState()) {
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
      if (known != me.AvatarAttendanceEvents.end()) *known = now;
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplyAttendanceComebackEventChanges(Changes<Kivra::AttendanceComebackEventChangeBase> changes) {
  for (const auto& change : changes) {
    if (const auto& state = change->AttendanceComebackEventChangeState()) {
      if (state->AvatarAttendanceComebackEvent())
        Me().AvatarAttendanceComebackEvent = state->AvatarAttendanceComebackEvent();
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplyAttendanceStarterChanges(Changes<Kivra::AttendanceStarterChangeBase> changes) {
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

template <class Progress>
static void OpenNextDay(Progress& progress, std::size_t days) {
  int next = progress.LastAttendDayNo() + 1;
  progress.SetCanAttendDayNo(static_cast<std::int16_t>(std::min(next, static_cast<int>(days))));
}

// Starts the calendar of a new month. Each month has the same presents.
static void BeginMonth(Kivra::AttendanceBasic& calendar, Kivra::AvatarAttendanceBasic& progress) {
  int fillings = ConstantOf(ConstantType::AttendanceBasicExtraAttendCountMax);
  calendar.SetMonth(static_cast<std::int16_t>(ServerNow().Month()));
  progress.SetLastAttendDayNo(0);
  progress.SetRemainExtraCount(static_cast<std::int16_t>(fillings));
}

void OpenNextDays() {
  MyAvatarData& me = Me();
  if (ServerNow() < me.EventData->NextDayAt) return;
  int lastMonth = me.EventData->NextDayAt.AddDays(-1).Month();
  me.EventData->NextDayAt = ServerNow().Date().AddDays(1);
  RenewSpecialOrders();
  if (me.Attendance && me.AvatarAttendance && me.Attendance->Month() == lastMonth && lastMonth != ServerNow().Month()) {
    BeginMonth(*me.Attendance, *me.AvatarAttendance);
  }
  if (me.Attendance && me.AvatarAttendance && me.Attendance->Month() == ServerNow().Month()) {
    OpenNextDay(*me.AvatarAttendance, me.Attendance->DayList().size());
    me.AvatarAttendance->SetCanExtraAttendDayNo(0);  // no missed day can be filled in before today's present is taken
  }
  for (const auto& event : me.AttendanceEvents) {
    auto mine =
        FindBy(me.AvatarAttendanceEvents, &Kivra::AvatarAttendanceEvent::AttendanceRef, event->AttendanceEventRef());
    if (mine) OpenNextDay(*mine, event->DayList().size());
  }
  if (me.AttendanceComebackEvent && me.AvatarAttendanceComebackEvent) {
    OpenNextDay(*me.AvatarAttendanceComebackEvent, me.AttendanceComebackEvent->DayList().size());
  }
  if (const auto& starter = me.AvatarAttendanceStarter) {
    const auto& days = Designs().AttendanceStarterDay->Records();
    OpenNextDay(*starter, std::ranges::count_if(days, [&](const auto& day) {
      return day.second->AttendanceStarter() == starter->AttendanceStarterRef();
    }));
  }
  UpdateEventDataAndUI();
}

}  // namespace Jobs
