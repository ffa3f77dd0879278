#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

enum class ElfPetFollowTarget;

// The pets that follow the player. (The beginning of it.)
namespace Jobs {

void SetFieldPetData(const std::shared_ptr<Kivra::FieldPetInfo>& fieldPetInfo);
void ApplyFieldPet();
engine::Routine SpawnMyPet();
// The elf that follows the player, or that hired worker.
engine::Routine TrySpawnElfPet(ElfPetFollowTarget target, std::int64_t masterID);

}  // namespace Jobs
