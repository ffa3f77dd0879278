#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the wild animals of the town. Each animal takes a free slot.
namespace Jobs {

void SetAnimalData(const std::vector<std::shared_ptr<Kivra::Animal>>& animalList);
void ApplyAnimal();
engine::Routine ApplyAnimalChange(Changes<Kivra::AnimalChangeBase> changes);

}  // namespace Jobs
