#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the boats that bring boxes to fill.
namespace Jobs {

void SetBoatData(const std::vector<std::shared_ptr<Kivra::Boat>>& boatList);
engine::Routine ApplyTownBoatChange(Changes<Kivra::BoatChangeBase> changes);

}  // namespace Jobs
