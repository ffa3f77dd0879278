#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// Jobs for offers that are open for a limited time.
namespace Jobs {

engine::Routine ApplyChanceShopChange(Changes<Kivra::ChanceShopChangeBase> changes);
engine::Routine ApplyLevelChanceShopChange(Changes<Kivra::LevelChanceShopChangeBase> changes);

}  // namespace Jobs
