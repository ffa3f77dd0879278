#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the public facilities of the town.
namespace Jobs {

void SetFacilityData(const std::vector<std::shared_ptr<Kivra::Facility>>& facilityList);
void ApplyFacility();
engine::Routine ApplyFacilityChange(Changes<Kivra::FacilityChangeBase> changes);
engine::Routine ApplyFacilityInvenChange(Changes<Kivra::FacilityInvenChangeBase> changes);

}  // namespace Jobs
