#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>

// The aquarium of the town.
namespace Jobs {

void SetAquariumData(const std::shared_ptr<Kivra::Aquarium>& aquarium);
void ApplyAquarium();
engine::Routine ApplyAquariumChange(Changes<Kivra::AquariumChangeBase> changes);

}  // namespace Jobs
