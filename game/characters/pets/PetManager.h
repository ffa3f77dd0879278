#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class BrandPetController;
class BrandPetData;
class ElfPetController;
class ElfPetData;
class FieldPetController;
class FieldPetData;
class MyPetController;
class MyPetData;
class ObjectController;
class PetObject;
struct InstanceID;
namespace engine {
class SceneObject;
}

// The pets in the town that is shown: those that live in the fields, those at the side of an avatar, elves, and the
// pets of brands.
class PetManager final : public ManagerBase<PetManager> {
 public:
  // A pet of whatever kind. Nothing of it when there is none, and no object while it has no model.
  struct Pet {
    std::shared_ptr<ObjectController> Ctrl;
    PetObject* Object = nullptr;
    bool CanGrow = false, CanFeed = false;
  };

  PetManager();

  std::shared_ptr<FieldPetController> Spawn(const std::shared_ptr<FieldPetData>& data);
  std::shared_ptr<BrandPetController> Spawn(const std::shared_ptr<BrandPetData>& data);
  // These two give the one that is there already, if there is one.
  std::shared_ptr<MyPetController> Spawn(const std::shared_ptr<MyPetData>& data);
  std::shared_ptr<ElfPetController> Spawn(const std::shared_ptr<ElfPetData>& data);
  void DespawnFieldPet(std::int32_t fieldPetNo);
  void DespawnMyPet(std::int64_t avatarID);
  void DespawnElfPet(std::int64_t elfID);
  void DespawnBrandPet(std::int32_t brandPetID);

  // A house stands for the pet that lives in it. Brands' pets are nobody's to keep, and are not found.
  Pet Find(const InstanceID& id) const;

  // Points the player at a pet that has something, or wants something.
  void UpdateTipIcon();
  engine::SceneObject* TipIconTarget() const;

  // What they have over their heads. Close to a speaker's face, it would cover that.
  void ShowSigns(bool shown);

  void OnResetWorldPosition();
  void UnloadTown(bool switchTown) override;

  KVList<std::int32_t, std::shared_ptr<FieldPetController>> FieldPets;
  KVList<std::int64_t, std::shared_ptr<MyPetController>> MyPets;  // by the avatar's id
  KVList<std::int32_t, std::shared_ptr<BrandPetController>> BrandPets;
  KVList<std::int64_t, std::shared_ptr<ElfPetController>> ElfPets;
};
