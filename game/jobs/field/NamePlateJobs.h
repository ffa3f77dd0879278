#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the name plates in the town, on which players write.
namespace Jobs {

void SetNamePlateData(const std::vector<std::shared_ptr<Kivra::NamePlate>>& namePlateList);
void ApplyNamePlate();
engine::Routine ApplyNamePlateChange(Changes<Kivra::NamePlateChangeBase> changes);

}  // namespace Jobs
