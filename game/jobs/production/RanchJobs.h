#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

// Jobs for the ranches and their animals. An animal is identified by its ranch's number and its own.
namespace Jobs {

// The animals that were removed with their ranch.
using RemovedLivestock = std::vector<std::pair<std::int64_t, std::int16_t>>;

void SetRanchAndLivestockData(const std::vector<std::shared_ptr<Kivra::Ranch>>& ranchList);
void ApplyRanch();
void ApplyLivestock();

RemovedLivestock UpdateRanchData(const Changes<Kivra::RanchChangeBase>& changes);
void ApplyRanch(const Changes<Kivra::RanchChangeBase>& changes, const RemovedLivestock& removed);
engine::Routine ApplyRanchChange(Changes<Kivra::RanchChangeBase> changes);

void UpdateLivestockData(const Changes<Kivra::LivestockChangeBase>& changes);
void ApplyLivestock(const Changes<Kivra::LivestockChangeBase>& changes);
engine::Routine ApplyLivestockChanges(Changes<Kivra::LivestockChangeBase> changes);

}  // namespace Jobs
