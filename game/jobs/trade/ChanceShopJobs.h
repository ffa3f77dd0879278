#pragma once

#include "game/jobs/Changes.h"

// The offers that last for a while only. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyChanceShopChange(Changes<Kivra::ChanceShopChangeBase> changes);
engine::Routine ApplyLevelChanceShopChange(Changes<Kivra::LevelChanceShopChangeBase> changes);

}  // namespace Jobs
