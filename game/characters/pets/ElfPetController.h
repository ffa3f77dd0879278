#pragma once

#include "game/characters/pets/PetObject.h"
#include "game/world/objects/ObjectController.h"

class ElfPetData;

// An elf that follows the player, a visitor or a hired worker. It is hidden while that character is not visible.
class ElfPetController final : public ObjectController {
 public:
  explicit ElfPetController(std::shared_ptr<ElfPetData> data);

  engine::SceneObject* GetSceneObject() const { return Object ? Object->object : nullptr; }
  void Spawn();
  void Release();
  void AttachToCharacter();
  void ResetPhysics() override { AttachToCharacter(); }
  void SetStateFollow();
  void SetStateEat(std::int32_t foodRefID);

  bool IsPossibleAction() const;
  bool IsPossibleFeed() const;

  std::shared_ptr<ElfPetData> Data;
  engine::Ref<ElfPetObject> Object;  // nullptr if the elf has no model
  engine::Ref<CharacterBase> character;
};
