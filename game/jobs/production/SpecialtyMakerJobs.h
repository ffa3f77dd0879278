#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The machines that make the town's specialties.
namespace Jobs {

void SetSpecialtyMakerData(const std::vector<std::shared_ptr<Kivra::SpecialtyMaker>>& specialtyMakerList);
void ApplySpecialtyMaker();

void UpdateSpecialtyMakerData(const Changes<Kivra::SpecialtyMakerChangeBase>& changes);
void ApplySpecialtyMaker(const Changes<Kivra::SpecialtyMakerChangeBase>& changes);
engine::Routine ApplySpecialtyMakerChange(Changes<Kivra::SpecialtyMakerChangeBase> changes);

// How many hands the player can still lend. Without a record it stays as it was.
engine::Routine ApplySpecialtyHandInfo(std::shared_ptr<Kivra::AvatarSpecialtyMakerHandInfo> handInfo);

}  // namespace Jobs
