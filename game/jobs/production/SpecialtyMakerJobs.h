#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The machines that make the town's specialties.
namespace Jobs {

void SetSpecialtyMakerData(const std::vector<std::shared_ptr<Kivra::SpecialtyMaker>>& specialtyMakerList);
void ApplySpecialtyMaker();
engine::Routine ApplySpecialtyMakerChange(Changes<Kivra::SpecialtyMakerChangeBase> changes);

}  // namespace Jobs
