#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Letters that lie in the town. (The beginning of it.)
namespace Jobs {

void SetLetterData(const std::vector<std::shared_ptr<Kivra::Letter>>& letterList);
void ApplyLetter();
engine::Routine PlaceAdvertLetter();
engine::Routine ApplyLetterChange(Changes<Kivra::LetterChangeBase> changes);

}  // namespace Jobs
