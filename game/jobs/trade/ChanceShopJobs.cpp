#include "game/jobs/trade/ChanceShopJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyChanceShopChange(Changes<Kivra::ChanceShopChangeBase>) {
  engine::Pending("Jobs.ApplyChanceShopChange");
  co_return;
}

engine::Routine Jobs::ApplyLevelChanceShopChange(Changes<Kivra::LevelChanceShopChangeBase>) {
  engine::Pending("Jobs.ApplyLevelChanceShopChange");
  co_return;
}
