#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// Offers that open for a while.
namespace Jobs {

engine::Routine ApplyChanceShopChange(Changes<Kivra::ChanceShopChangeBase> changes);
engine::Routine ApplyLevelChanceShopChange(Changes<Kivra::LevelChanceShopChangeBase> changes);

}  // namespace Jobs
