#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The plates that somebody has written on.
namespace Jobs {

void SetNamePlateData(const std::vector<std::shared_ptr<Kivra::NamePlate>>& namePlateList);
void ApplyNamePlate();
engine::Routine ApplyNamePlateChange(Changes<Kivra::NamePlateChangeBase> changes);

}  // namespace Jobs
