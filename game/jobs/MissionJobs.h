#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"

// Jobs for the daily missions.
namespace Jobs {

// Requests new missions as soon as the time of the present ones is over.
engine::Routine DailyMissionAddJob();
void ApplyDailyMissionChange(const Changes<Kivra::DailyMissionChangeBase>& changes);

}  // namespace Jobs
