#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The shellfish on the beach. The server does not say where they lie: each takes a free slot.
namespace Jobs {

void SetShellfishData(const std::vector<std::shared_ptr<Kivra::Shellfish>>& shellfishList);
void ApplyShellfish();
engine::Routine ApplyShellfishChange(Changes<Kivra::ShellfishChangeBase> changes);

}  // namespace Jobs
