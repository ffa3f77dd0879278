#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"

// The missions of the day.
namespace Jobs {

// Sees to it that missions whose time is over give way to new ones.
engine::Routine DailyMissionAddJob();
void ApplyDailyMissionChange(const Changes<Kivra::DailyMissionChangeBase>& changes);

}  // namespace Jobs
