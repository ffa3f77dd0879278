#include "game/jobs/town/TownObjects.h"

#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/objects/OutdoorGridObjectController.h"

void TownObjects::PutDown(const std::shared_ptr<OutdoorGridObjectController>& object, GridPos pos,
                          Kivra::Blueprint::Direction direction, std::int32_t element) {
  if (!object) return;
  object->Spawn();
  object->Placement.SetOrigin(pos, direction, element);
}

void TownObjects::SpawnBuilding(const std::shared_ptr<BuildingData>& building) {
  PutDown(BuildingManager::Instance().Spawn(building), building->LocalGridPos, building->Direction);
}
