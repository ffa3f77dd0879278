#include "game/jobs/events/AttendanceJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyAttendanceChanges(Changes<Kivra::AttendanceBasicChangeBase>) {
  engine::Pending("Jobs.ApplyAttendanceChanges");
  co_return;
}

engine::Routine Jobs::ApplyAttendanceEventChanges(Changes<Kivra::AttendanceEventChangeBase>) {
  engine::Pending("Jobs.ApplyAttendanceEventChanges");
  co_return;
}

engine::Routine Jobs::ApplyAttendanceComebackEventChanges(Changes<Kivra::AttendanceComebackEventChangeBase>) {
  engine::Pending("Jobs.ApplyAttendanceComebackEventChanges");
  co_return;
}

engine::Routine Jobs::ApplyAttendanceStarterChanges(Changes<Kivra::AttendanceStarterChangeBase>) {
  engine::Pending("Jobs.ApplyAttendanceStarterChanges");
  co_return;
}
