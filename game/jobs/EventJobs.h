#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the server changes in the events. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyMoneyAchieveEventChanges(std::vector<std::shared_ptr<Kivra::MoneyAchieveEventChangeBase>> changes);

}  // namespace Jobs
