#pragma once

#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The public facilities of the town.
namespace Jobs {

void SetFacilityData(const std::vector<std::shared_ptr<Kivra::Facility>>& facilityList);
void ApplyFacility();

}  // namespace Jobs
