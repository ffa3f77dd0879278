#include "game/jobs/trade/RoadShopJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyRoadShopChange(Changes<Kivra::RoadShopChangeBase>) {
  engine::Pending("Jobs.ApplyRoadShopChange");
  co_return;
}

engine::Routine Jobs::ApplyNpcRoadShopChange(Changes<Kivra::NpcTownRoadShopChangeBase>) {
  engine::Pending("Jobs.ApplyNpcRoadShopChange");
  co_return;
}
