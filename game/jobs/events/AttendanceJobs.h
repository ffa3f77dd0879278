#pragma once

#include "game/jobs/Changes.h"

// The rewards for coming back day after day. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyAttendanceChanges(Changes<Kivra::AttendanceBasicChangeBase> changes);
engine::Routine ApplyAttendanceEventChanges(Changes<Kivra::AttendanceEventChangeBase> changes);
engine::Routine ApplyAttendanceComebackEventChanges(Changes<Kivra::AttendanceComebackEventChangeBase> changes);
engine::Routine ApplyAttendanceStarterChanges(Changes<Kivra::AttendanceStarterChangeBase> changes);

}  // namespace Jobs
