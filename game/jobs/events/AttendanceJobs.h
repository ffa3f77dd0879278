#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// Jobs for the calendars that reward the player for each day of playing.
namespace Jobs {

engine::Routine ApplyAttendanceChanges(Changes<Kivra::AttendanceBasicChangeBase> changes);
engine::Routine ApplyAttendanceEventChanges(Changes<Kivra::AttendanceEventChangeBase> changes);
engine::Routine ApplyAttendanceComebackEventChanges(Changes<Kivra::AttendanceComebackEventChangeBase> changes);
engine::Routine ApplyAttendanceStarterChanges(Changes<Kivra::AttendanceStarterChangeBase> changes);

// If a new day has begun, opens it in the calendars and renews the board's special orders. The servers only report a
// new day when a player signs in.
void OpenNextDays();

}  // namespace Jobs
