#pragma once

#include "game/characters/pets/PetObject.h"

class ElfPetData;
class ObjectController;

// What the controllers of all kinds of pets do alike.
namespace PetModels {

// Among the town's animals. Nothing when there is no such model.
engine::SceneObject* Create(int bundleNumber, const std::string& name);
// One without a model of its own looks like another elf.
engine::SceneObject* Create(const ElfPetData& elf);
// It gets its clips, its pace and the controller's identity.
void SetUp(PetObject& pet, const ObjectController& owner, int bundleNumber, const std::string& animSetName,
           bool autoIdle);

template <class Kind, class Design>
Kind* Make(const ObjectController& owner, const Design& design, bool autoIdle) {
  engine::SceneObject* model = design ? Create(design->BundleNumber(), design->Name()) : nullptr;
  if (!model) return nullptr;
  auto* pet = GOHelper::GetOrAddComponent<Kind>(model);
  SetUp(*pet, owner, design->BundleNumber(), design->BoneName(), autoIdle);
  return pet;
}

// On whatever can be stood on there.
void PutAt(PetObject& pet, engine::Vector2 place, engine::Vector2 groundAt);
// One step behind, looking the same way; beside that where another creature stands there already.
void PutBehind(PetObject& pet, const CharacterBase& character);
void Destroy(PetObject* pet);

}  // namespace PetModels
