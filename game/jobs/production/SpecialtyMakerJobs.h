#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the workshops that make the town's specialties with a helper.
namespace Jobs {

void SetSpecialtyMakerData(const std::vector<std::shared_ptr<Kivra::SpecialtyMaker>>& specialtyMakerList);
void ApplySpecialtyMaker();

void UpdateSpecialtyMakerData(const Changes<Kivra::SpecialtyMakerChangeBase>& changes);
void ApplySpecialtyMaker(const Changes<Kivra::SpecialtyMakerChangeBase>& changes);
engine::Routine ApplySpecialtyMakerChange(Changes<Kivra::SpecialtyMakerChangeBase> changes);

// Sets how often the player can still help. If `handInfo` is nullptr, nothing changes.
engine::Routine ApplySpecialtyHandInfo(std::shared_ptr<Kivra::AvatarSpecialtyMakerHandInfo> handInfo);

}  // namespace Jobs
