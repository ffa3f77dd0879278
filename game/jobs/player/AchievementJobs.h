#pragma once

#include "game/jobs/Changes.h"

// What the player has achieved, collected and bought at the rose events.
namespace Jobs {

engine::Routine ApplyAchievementChange(Changes<Kivra::AchievementChangeBase> changes);
engine::Routine ApplyRoseItemEventChanges(Changes<Kivra::RoseItemEventChangeBase> changes);
engine::Routine ApplyItemCountCollectionChange(Changes<Kivra::ItemCountCollectionChangeBase> changes);

}  // namespace Jobs
