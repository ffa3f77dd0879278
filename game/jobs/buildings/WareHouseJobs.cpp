#include "game/jobs/buildings/WareHouseJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/buildings/WareHouseData.h"
#include "game/jobs/town/TownObjects.h"
#include "schema/wire/WareHouse.h"

void Jobs::SetWarehouseData(const std::vector<std::shared_ptr<Kivra::WareHouse>>& wareHouseList) {
  for (const auto& wareHouse : wareHouseList) {
    auto building = DataManager::Instance().AddWareHouse(wareHouse->WareHouseNo());
    if (!building) continue;
    building->Set(wareHouse->WareHouseNo(), wareHouse->WareHouseRef(), wareHouse->TownRef(),
                  TownObjects::PlaceOf(*wareHouse), wareHouse->Direction());
    building->BuildState = BuildingBuildState::FIRSTPLACE;
  }
}

void Jobs::ApplyWarehouse() { TownObjects::SpawnBuildings<WareHouseData>(); }

engine::Routine Jobs::ApplyWareHouseChange(Changes<Kivra::WareHouseChangeBase>) {
  engine::Pending("Jobs.ApplyWareHouseChange");
  co_return;
}
