#include "game/jobs/buildings/CraftShopJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyCraftShopChange(Changes<Kivra::CraftShopChangeBase>) {
  engine::Pending("Jobs.ApplyCraftShopChange");
  co_return;
}
