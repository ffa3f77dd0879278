#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

enum class ElfPetFollowTarget;

// The pets in the fields, at the player's side and in the bag, and the elves. The food only chooses what is shown.
namespace Jobs {

void SetFieldPetData(const std::shared_ptr<Kivra::FieldPetInfo>& fieldPetInfo);
void ApplyFieldPet();
// The one that strolls about the first land and talks. Newcomers have enough to look at without it.
void SpawnBrandPet();
engine::Routine SpawnMyPet();
// The elf that follows the player, or that hired worker.
engine::Routine TrySpawnElfPet(ElfPetFollowTarget target, std::int64_t masterID);
engine::Routine TryDespawnElfPet(ElfPetFollowTarget target, std::int64_t masterID);
engine::Routine ApplyFieldPetChange(Changes<Kivra::FieldPetChangeBase> changes, std::int32_t foodRefID);
engine::Routine ApplyMyPetChange(Changes<Kivra::MyPetChangeBase> changes, std::int32_t foodRefID);
// Of the pet of the town's resident.
engine::Routine ApplyMyPetNotiChange(Changes<Kivra::MyPetChangeBase> changes);
engine::Routine ApplyPetItemChange(Changes<Kivra::PetItemChangeBase> changes);
engine::Routine ApplyElfChange(Changes<Kivra::ElfChangeBase> changes);

}  // namespace Jobs
