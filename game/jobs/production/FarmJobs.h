#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the server changes on the fields. (The beginning of it.)
namespace Jobs {

void SetFarmData(const std::vector<std::shared_ptr<Kivra::Farm>>& farmList);
void ApplyFarm();
// With isRefreTutor the next tutorial may follow.
engine::Routine ApplyFarmChange(std::vector<std::shared_ptr<Kivra::FarmChangeBase>> changes, bool isRefreTutor);

}  // namespace Jobs
