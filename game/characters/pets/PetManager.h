#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class BrandPetController;
class ElfPetController;
class FieldPetData;

// The pets in the town that is shown. (The beginning of it: nobody brings them there yet.)
class PetManager final : public ManagerBase<PetManager> {
 public:
  void Spawn(const std::shared_ptr<FieldPetData>&) { engine::Pending("PetManager.Spawn"); }
  // Points the player at a pet that has something, or wants something.
  void UpdateTipIcon() { engine::Pending("PetManager.UpdateTipIcon"); }

  KVList<std::int64_t, std::shared_ptr<ElfPetController>> ElfPets;
  KVList<std::int32_t, std::shared_ptr<BrandPetController>> BrandPets;
};
