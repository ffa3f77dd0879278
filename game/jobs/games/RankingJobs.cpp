#include "game/jobs/games/RankingJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyRankingChanges(Changes<Kivra::RankingChangeBase>) {
  engine::Pending("Jobs.ApplyRankingChanges");
  co_return;
}

engine::Routine Jobs::UpdateActivity(std::vector<std::shared_ptr<Kivra::Activity>>) {
  engine::Pending("Jobs.UpdateActivity");
  co_return;
}
