/*
 * Creates the pet's model the first time it is wanted while the player is outdoors, and afterwards
 * hides it or sends it walking from its spot on the ground whenever ResetPhysics is called.
 */
#include "game/characters/pets/BrandPetController.h"

#include "game/characters/pets/PetModels.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/pets/BrandPetData.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "schema/design/Pet.h"

BrandPetController::BrandPetController(std::shared_ptr<BrandPetData> data)
    : ObjectController(data->InstanceID), Data(std::move(data)) {}

void BrandPetController::Spawn() {
  if (Loaded || !DataManager::Instance().IsOutdoor()) return;
  // Set before the model is made, so a pet without a model is not tried again until Release.
  Loaded = true;
  Object = PetModels::Make<BrandPetObject>(*this, Data->PetRef, true);
  if (Object) Object->isOutdoor = true;
  WalkAroundTown();
}

void BrandPetController::Release() {
  PetModels::Destroy(std::exchange(Object, nullptr).Get());
  Loaded = false;
  EndGuards();
}

void BrandPetController::WalkAroundTown() {
  auto* ground = GameManager::Scene->GetGround();
  if (!Object || !ground) return;
  engine::Vector2 spot = ground->positionForBrandPet;
  PetModels::PutAt(*Object, spot, spot);
  Object->SetStandardPos(spot.x, spot.y);
  Object->SetStateWalk();
}

void BrandPetController::ResetPhysics() {
  Spawn();
  if (!Object) return;
  // The model is made outdoors only, so it is hidden while the player is indoors and starts again
  // from its spot afterwards.
  bool isHere = Object->isOutdoor == DataManager::Instance().IsOutdoor();
  Object->object->SetActive(isHere);
  if (isHere) WalkAroundTown();
}
