#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the server changes in the factories. (The beginning of it.)
namespace Jobs {

// When time is skipped, this product is finished at once; 0 is none.
engine::Routine ApplyFactoryChange(std::vector<std::shared_ptr<Kivra::FactoryChangeBase>> changes,
                                   std::int64_t skipProductID);

}  // namespace Jobs
