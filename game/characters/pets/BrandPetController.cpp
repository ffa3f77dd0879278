#include "game/characters/pets/BrandPetController.h"

#include "game/characters/pets/PetModels.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/grid/Grid.h"
#include "game/data/pets/BrandPetData.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/ground/Ground.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/helpers/SceneHelper.h"
#include "schema/design/Pet.h"

BrandPetController::BrandPetController(std::shared_ptr<BrandPetData> data)
    : ObjectController(data->InstanceID), Data(std::move(data)) {}

void BrandPetController::Spawn() {
  if (Loaded || !DataManager::Instance().IsOutdoor()) return;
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
  if (const Grid* cell = GridSystem::Instance().GetGrid(true, GridPos(spot)); cell && cell->HasOccupant()) {
    // The player has built there.
    GridPos free;
    float height = 0, angle = 0;
    SceneHelper::FindEmptyPositionAroundActor2(Object.Get(), 0, 5, free, height, angle);
    spot = MathFunctions::GetLogicPosByGridPos(free);
    PetModels::PutAt(*Object, spot, spot);
  }
  Object->SetStandardPos(spot.x, spot.y);
  Object->SetStateWalk();
}

void BrandPetController::ResetPhysics() {
  Spawn();
  if (!Object) return;
  bool isHere = Object->isOutdoor == DataManager::Instance().IsOutdoor();
  Object->object->SetActive(isHere);
  if (isHere) WalkAroundTown();
}
