#pragma once

#include "game/characters/pets/PetObject.h"

class ElfPetData;
class ObjectController;

// Functions that the controllers of all kinds of pets share.
namespace PetModels {

// Creates a model among the town's animals. Returns nullptr if there is no such model.
engine::SceneObject* Create(int bundleNumber, const std::string& name);
// An elf without a model of its own gets that of another elf.
engine::SceneObject* Create(const ElfPetData& elf);
// Gives the pet its clips, its speed and the id of its controller.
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

// Puts the pet at `place`, as high as the highest thing at `groundAt` that can be stood on.
void PutAt(PetObject& pet, engine::Vector2 place, engine::Vector2 groundAt);
// Puts the pet one step behind the character, or near that place if it is not free. The pet faces the same way as the
// character.
void PutBehind(PetObject& pet, const CharacterBase& character);
void Destroy(PetObject* pet);

}  // namespace PetModels
