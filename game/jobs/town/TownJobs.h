#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the server changes in the town. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyTownChange(std::vector<std::shared_ptr<Kivra::TownChangeBase>> changes);
engine::Routine AddNewHouse(std::shared_ptr<Kivra::House> house);

}  // namespace Jobs
