#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the letters that lie in the town.
namespace Jobs {

void SetLetterData(const std::vector<std::shared_ptr<Kivra::Letter>>& letterList);
void ApplyLetter();
engine::Routine PlaceAdvertLetter();
void UpdateLetterData(const Changes<Kivra::LetterChangeBase>& changes);
void ApplyLetter(const Changes<Kivra::LetterChangeBase>& changes);
engine::Routine ApplyLetterChange(Changes<Kivra::LetterChangeBase> changes);

}  // namespace Jobs
