#pragma once

#include "engine/routine/Routine.h"

// The missions of the day. (The beginning of it.)
namespace Jobs {

engine::Routine DailyMissionAddJob();

}  // namespace Jobs
