#pragma once

#include "game/jobs/Changes.h"

// What is on offer in the road shop. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyRoadShopChange(Changes<Kivra::RoadShopChangeBase> changes);
engine::Routine ApplyNpcRoadShopChange(Changes<Kivra::NpcTownRoadShopChangeBase> changes);

}  // namespace Jobs
