#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// Jobs for the landmarks of the town.
namespace Jobs {

void SetLandmarkData(const std::vector<std::shared_ptr<Kivra::Landmark>>& landmarkList);
void ApplyLandmark();
engine::Routine ApplyLandmarkChange(std::vector<std::shared_ptr<Kivra::LandmarkChangeBase>> changes);

}  // namespace Jobs
