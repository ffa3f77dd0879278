#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the server changes in the ranches. (The beginning of it.)
namespace Jobs {

void SetRanchAndLivestockData(const std::vector<std::shared_ptr<Kivra::Ranch>>& ranchList);
void ApplyRanch();
void ApplyLivestock();
engine::Routine ApplyLivestockChanges(std::vector<std::shared_ptr<Kivra::LivestockChangeBase>> changes);
engine::Routine ApplyRanchChange(Changes<Kivra::RanchChangeBase> changes);

}  // namespace Jobs
