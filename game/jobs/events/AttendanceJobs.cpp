#include "game/jobs/events/AttendanceJobs.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/EventJobs.h"
#include "schema/wire/Attendance.h"

namespace Jobs {

engine::Routine ApplyAttendanceChanges(Changes<Kivra::AttendanceBasicChangeBase> changes) {
  MyAvatarData& me = *DataManager::Instance().MyAvatar;
  for (const auto& change : changes) {
    if (const auto& state = change->AttendanceBasicChangeState()) {
      if (state->AvatarAttendanceBasic()) me.AvatarAttendance = state->AvatarAttendanceBasic();
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplyAttendanceEventChanges(Changes<Kivra::AttendanceEventChangeBase> changes) {
  MyAvatarData& me = *DataManager::Instance().MyAvatar;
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
  MyAvatarData& me = *DataManager::Instance().MyAvatar;
  for (const auto& change : changes) {
    if (const auto& state = change->AttendanceComebackEventChangeState()) {
      if (state->AvatarAttendanceComebackEvent())
        me.AvatarAttendanceComebackEvent = state->AvatarAttendanceComebackEvent();
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

engine::Routine ApplyAttendanceStarterChanges(Changes<Kivra::AttendanceStarterChangeBase> changes) {
  auto starter = DataManager::Instance().MyAvatar->AvatarAttendanceStarter;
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

}  // namespace Jobs
