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

// The pets on the shown land: those that live in the fields, those that accompany an avatar, elves, and the pets of
// brands.
class PetManager final : public ManagerBase<PetManager> {
 public:
  // A pet of any kind. Ctrl is nullptr if there is no such pet, and Object is nullptr if the pet has no model.
  struct Pet {
    std::shared_ptr<ObjectController> Ctrl;
    PetObject* Object = nullptr;
    bool CanGrow = false, CanFeed = false;
  };

  PetManager();

  std::shared_ptr<FieldPetController> Spawn(const std::shared_ptr<FieldPetData>& data);
  std::shared_ptr<BrandPetController> Spawn(const std::shared_ptr<BrandPetData>& data);
  // The next two return the existing pet if it is already there.
  std::shared_ptr<MyPetController> Spawn(const std::shared_ptr<MyPetData>& data);
  std::shared_ptr<ElfPetController> Spawn(const std::shared_ptr<ElfPetData>& data);
  void DespawnFieldPet(std::int32_t fieldPetNo);
  void DespawnMyPet(std::int64_t avatarID);
  void DespawnElfPet(std::int64_t elfID);
  void DespawnBrandPet(std::int32_t brandPetID);

  // The id of a house finds the pet that lives in it. Pets of brands are not found, because nobody can own them.
  Pet Find(const InstanceID& id) const;

  // Shows the player an icon over a pet that has something to collect, or that needs something.
  void UpdateTipIcon();
  engine::SceneObject* TipIconTarget() const;

  // Shows or hides the signs over the pets' heads. They are hidden during a talk, because they could cover a face.
  void ShowSigns(bool shown);

  void OnResetWorldPosition();
  void UnloadTown(bool switchTown) override;

  KVList<std::int32_t, std::shared_ptr<FieldPetController>> FieldPets;
  KVList<std::int64_t, std::shared_ptr<MyPetController>> MyPets;  // by the avatar's id
  KVList<std::int32_t, std::shared_ptr<BrandPetController>> BrandPets;
  KVList<std::int64_t, std::shared_ptr<ElfPetController>> ElfPets;
};
