#include "game/jobs/EventJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyMoneyAchieveEventChanges(std::vector<std::shared_ptr<Kivra::MoneyAchieveEventChangeBase>>) {
  engine::Pending("Jobs.ApplyMoneyAchieveEventChanges");
  co_return;
}
