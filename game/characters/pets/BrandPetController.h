#pragma once

#include "game/characters/pets/PetObject.h"
#include "game/world/objects/ObjectController.h"

class BrandPetData;

// Shows a brand's pet in the town.
class BrandPetController final : public ObjectController {
 public:
  explicit BrandPetController(std::shared_ptr<BrandPetData> data);

  engine::SceneObject* GetSceneObject() const { return Object ? Object->object : nullptr; }
  void Spawn();
  void Release();
  void WalkAroundTown();
  void ResetPhysics() override;

  std::shared_ptr<BrandPetData> Data;
  engine::Ref<BrandPetObject> Object;  // nullptr if the pet has no model
};
