#include "game/jobs/PetJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::SpawnMyPet() {
  engine::Pending("Jobs.SpawnMyPet");
  co_return;
}

engine::Routine Jobs::TrySpawnElfPet(ElfPetFollowTarget, std::int64_t) {
  engine::Pending("Jobs.TrySpawnElfPet");
  co_return;
}
