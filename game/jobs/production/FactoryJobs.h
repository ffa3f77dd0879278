#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the server changes in the factories. (The beginning of it.)
namespace Jobs {

// The looks come first: a factory chooses its own from them.
void SetFactorySkinData(const std::vector<std::shared_ptr<Kivra::FactorySkin>>& factorySkinList);
void SetFactoryData(const std::vector<std::shared_ptr<Kivra::Factory>>& factoryList);
void ApplyFactory();
// When time is skipped, this product is finished at once; 0 is none.
engine::Routine ApplyFactoryChange(std::vector<std::shared_ptr<Kivra::FactoryChangeBase>> changes,
                                   std::int64_t skipProductID);

}  // namespace Jobs
