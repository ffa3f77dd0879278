#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// Jobs for the stalls by the road: the player's, another player's or a villager's.
namespace Jobs {

engine::Routine ApplyRoadShopChange(Changes<Kivra::RoadShopChangeBase> changes);
engine::Routine ApplyNpcRoadShopChange(Changes<Kivra::NpcTownRoadShopChangeBase> changes);
engine::Routine ApplyMyRoadShopCanAdAt(engine::DateTime canAdvertAt);
engine::Routine ApplyMyRoadShopAdState(std::int16_t slotNo, Kivra::RoadShopItemAdvertState adState);
engine::Routine ApplyRoadShopAdItems(std::shared_ptr<Kivra::RoadShopAdvertPaper> advertPaper);

}  // namespace Jobs
