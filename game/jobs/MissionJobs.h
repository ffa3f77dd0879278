#pragma once

#include "engine/routine/Routine.h"

// The missions of the day. (The beginning of it.)
namespace Jobs {

// Sees to it that missions whose time is over give way to new ones.
engine::Routine DailyMissionAddJob();

}  // namespace Jobs
