#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"

#include <cstdint>
#include <memory>
#include <vector>

// Jobs for the workshops.
namespace Jobs {

// Call SetFactorySkinData() first, because SetFactoryData() chooses each workshop's looks from the skins.
void SetFactorySkinData(const std::vector<std::shared_ptr<Kivra::FactorySkin>>& factorySkinList);
void SetFactoryData(const std::vector<std::shared_ptr<Kivra::Factory>>& factoryList);
void ApplyFactory();
// If a change skips time, the product `skipProductID` is finished at once; 0 stands for none.
engine::Routine ApplyFactoryChange(Changes<Kivra::FactoryChangeBase> changes, std::int64_t skipProductID);
void UpdateFactoryData(const Changes<Kivra::FactoryChangeBase>& changes, std::int64_t skipProductID);
void ApplyFactory(const Changes<Kivra::FactoryChangeBase>& changes);

}  // namespace Jobs
