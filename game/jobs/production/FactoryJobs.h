#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the server changes in the factories.
namespace Jobs {

// The looks come first: a factory chooses its own from them.
void SetFactorySkinData(const std::vector<std::shared_ptr<Kivra::FactorySkin>>& factorySkinList);
void SetFactoryData(const std::vector<std::shared_ptr<Kivra::Factory>>& factoryList);
void ApplyFactory();
// When time is skipped, this product is finished at once; 0 is none.
engine::Routine ApplyFactoryChange(Changes<Kivra::FactoryChangeBase> changes, std::int64_t skipProductID);
void UpdateFactoryData(const Changes<Kivra::FactoryChangeBase>& changes, std::int64_t skipProductID);
void ApplyFactory(const Changes<Kivra::FactoryChangeBase>& changes);

}  // namespace Jobs
