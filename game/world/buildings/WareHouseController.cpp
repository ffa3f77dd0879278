/*
 * Loads the barn or silo with the component for its type, and replays its construction after an
 * upgrade. The replay can run at once or be left to BuildingObject::OnEnable() through a flag on
 * the scene object.
 */
#include "game/world/buildings/WareHouseController.h"

#include "game/core/GameManager.h"
#include "game/world/buildings/BuildingObject.h"
#include "game/world/props/Barn.h"
#include "game/world/props/CueBirdNest.h"
#include "game/world/props/Silo.h"
#include "schema/design/Building.h"
#include "schema/design/Stuff.h"

// Holds the warehouse weakly during the five seconds, so that the wait does not keep a removed
// building alive. If it is gone by then, there is nothing left to do.
static engine::Routine DestoryCreature(std::weak_ptr<BuildingController> warehouse) {
  co_yield engine::WaitForSeconds(5);
  if (auto still = warehouse.lock()) still->RemoveCreatureCtrl();
}

WareHouseController::WareHouseController(std::shared_ptr<WareHouseData> data) : BuildingKind(std::move(data)) {
  TakeSizeFromDesign();
}

BuildingController::Design WareHouseController::GetDesign() const {
  const auto& record = Data->WareHouseRef;
  if (!record) return {};
  return {record->ID(), record->Area(), record->PivotOffset(), record->BundleNumber(), record->Exterior()};
}

void WareHouseController::OnLoad() {
  using Kivra::Blueprint::StuffType;
  if (!LoadFinished()) return;
  // Without a record the type is Undefined, so neither Barn nor Silo is added, but the bird's nest
  // still is.
  StuffType type = Data->WareHouseRef ? Data->WareHouseRef->Type() : StuffType::Undefined;
  if (type == StuffType::Barn) GOHelper::GetOrAddComponent<Barn>(Object->object);
  if (type == StuffType::Silo) GOHelper::GetOrAddComponent<Silo>(Object->object);
  GOHelper::GetOrAddComponent<CueBirdNest>(Object->object);
}

void WareHouseController::UnderConstructionWareHouse() {
  ChangeBuildingObject();
  // The main scene runs the routine that removes the workers again. Without it they would stay, so
  // none are created.
  if (!GameManager::SceneMain) return;
  CreateCreatureCtrl(true);
  GameManager::SceneMain->StartRoutine(
      DestoryCreature(std::static_pointer_cast<BuildingController>(shared_from_this())));
}

void WareHouseController::SetDelayUnderConstruction() {
  // The flag lives on the scene object, so without one the request is dropped.
  if (Object) Object->delayUnderconstruct = true;
}
