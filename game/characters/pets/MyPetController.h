#pragma once

#include "game/characters/pets/PetObject.h"
#include "game/world/objects/ObjectController.h"

class MyPetData;

// The pet that accompanies an avatar. It has the avatar's id, and is hidden while the avatar is not visible.
class MyPetController final : public ObjectController {
 public:
  explicit MyPetController(std::shared_ptr<MyPetData> data);

  engine::SceneObject* GetSceneObject() const { return Object ? Object->object : nullptr; }
  void Spawn();
  void Release();
  void AttachToCharacter();
  void ResetPhysics() override;

  bool IsPossibleAction() const;
  bool IsPossibleFeed() const;

  std::shared_ptr<MyPetData> Data;
  engine::Ref<MyPetObject> Object;  // nullptr if the pet has no model
};
