#pragma once

#include "game/jobs/Changes.h"

// Jobs for achievements, for collections, and for purchases at the rose events.
namespace Jobs {

engine::Routine ApplyAchievementChange(Changes<Kivra::AchievementChangeBase> changes);
engine::Routine ApplyRoseItemEventChanges(Changes<Kivra::RoseItemEventChangeBase> changes);
engine::Routine ApplyItemCountCollectionChange(Changes<Kivra::ItemCountCollectionChangeBase> changes);

}  // namespace Jobs
