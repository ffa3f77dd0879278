#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// The days on which the player has come, and the rewards that were taken for them.
namespace Jobs {

engine::Routine ApplyAttendanceChanges(Changes<Kivra::AttendanceBasicChangeBase> changes);
engine::Routine ApplyAttendanceEventChanges(Changes<Kivra::AttendanceEventChangeBase> changes);
engine::Routine ApplyAttendanceComebackEventChanges(Changes<Kivra::AttendanceComebackEventChangeBase> changes);
engine::Routine ApplyAttendanceStarterChanges(Changes<Kivra::AttendanceStarterChangeBase> changes);

// After midnight the next present of each calendar can be had, and the board has special orders again. The servers tell
// that only to those who come in.
void OpenNextDays();

}  // namespace Jobs
