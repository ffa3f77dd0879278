#pragma once

#include "game/core/ManagerBase.h"
#include "game/foundation/KVList.h"

#include <cstdint>
#include <memory>

class ElfPetController;

// The pets in the town that is shown. (The beginning of it: nobody brings them there yet.)
class PetManager final : public ManagerBase<PetManager> {
 public:
  KVList<std::int64_t, std::shared_ptr<ElfPetController>> ElfPets;
};
