#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

enum class ElfPetFollowTarget;

// Jobs for the pets in the fields, the player's own pet, the pets' items and the elves. `foodRefID` only decides which
// food is shown.
namespace Jobs {

void SetFieldPetData(const std::shared_ptr<Kivra::FieldPetInfo>& fieldPetInfo);
void ApplyFieldPet();
// SpawnBrandPet() shows the pet that strolls about the player's first land and talks. New players do not see it yet.
void SpawnBrandPet();
engine::Routine SpawnMyPet();
// TrySpawnElfPet() and TryDespawnElfPet() show and remove the elf that follows the player or the hired worker
// `masterID`.
engine::Routine TrySpawnElfPet(ElfPetFollowTarget target, std::int64_t masterID);
engine::Routine TryDespawnElfPet(ElfPetFollowTarget target, std::int64_t masterID);
engine::Routine ApplyFieldPetChange(Changes<Kivra::FieldPetChangeBase> changes, std::int32_t foodRefID);
engine::Routine ApplyMyPetChange(Changes<Kivra::MyPetChangeBase> changes, std::int32_t foodRefID);
// ApplyMyPetNotiChange() shows the new pet of the town's owner, or removes the old one.
engine::Routine ApplyMyPetNotiChange(Changes<Kivra::MyPetChangeBase> changes);
engine::Routine ApplyPetItemChange(Changes<Kivra::PetItemChangeBase> changes);
engine::Routine ApplyElfChange(Changes<Kivra::ElfChangeBase> changes);

}  // namespace Jobs
