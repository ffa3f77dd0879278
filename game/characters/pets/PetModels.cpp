#include "game/characters/pets/PetModels.h"

#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/pets/ElfPetData.h"
#include "game/foundation/LayerDef.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/ObjectController.h"
#include "game/world/traits/marks/PetTraits.h"

#include <algorithm>

engine::SceneObject* PetModels::Create(int bundleNumber, const std::string& name) {
  engine::SceneObject* model = name.empty() ? nullptr : ResourceHelper::CreateCreature(bundleNumber, name);
  if (model) model->SetParent(GameManager::Scene->AnimalGroup.Get());
  return model;
}

engine::SceneObject* PetModels::Create(const ElfPetData& elf) {
  engine::SceneObject* model = Create(elf.BundleNumber(), elf.ResourceName());
  return model ? model : Create(108, "CP_005_011_08");
}

void PetModels::SetUp(PetObject& pet, const ObjectController& owner, int bundleNumber, const std::string& animSetName,
                      bool autoIdle) {
  pet.InitAnimation(bundleNumber, animSetName);
  pet.SetAnimIdle(pet.Clips().idleClip, autoIdle);
  pet.SetPace(1);
  GOHelper::GetOrAddComponent<Identity>(pet.object)->Set(owner.ControllerID, 0);
}

void PetModels::PutAt(PetObject& pet, engine::Vector2 place, engine::Vector2 groundAt) {
  pet.SetPosition(place);
  pet.SetHeight(
      std::max(MathFunctions::GetRaycastHeightByLogicPos(groundAt, LayerDef::maskForMountableCollision), 0.0f));
  pet.ForceUpdatePhysics();
  pet.Stop();
}

void PetModels::PutBehind(PetObject& pet, const CharacterBase& character) {
  engine::Vector2 place = MathFunctions::GetLogicPosByPhysicPos(character.object->Position());
  pet.isOutdoor = character.isOutdoor;
  pet.SetAngle(character.currentAngle);
  PutAt(pet, place - character.CurrentDirection(), place);
  pet.UpdateFX();
}

void PetModels::Destroy(PetObject* pet) {
  if (!pet) return;
  pet->object->SetActive(false);  // or searches would find it beside its successor
  pet->object->Destroy();
}
