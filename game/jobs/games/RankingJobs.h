#pragma once

#include "game/jobs/Changes.h"

// What the server changes in the rankings. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyRankingChanges(Changes<Kivra::RankingChangeBase> changes);
engine::Routine UpdateActivity(std::vector<std::shared_ptr<Kivra::Activity>> activities);

}  // namespace Jobs
