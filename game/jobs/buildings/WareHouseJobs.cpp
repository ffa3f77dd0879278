/*
 * Turns the server's warehouse records into data and keeps the buildings in the world in step with
 * them. The full list only fills the data, and ApplyWarehouse() then spawns buildings from it, so
 * it has to run second. Later changes go through the list twice: the first pass writes new places
 * and references to the data, the second lets the buildings on show follow.
 */
#include "game/jobs/buildings/WareHouseJobs.h"

#include "game/data/town/buildings/WareHouseData.h"
#include "game/jobs/buildings/BuildingChanges.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/buildings/WareHouseController.h"
#include "schema/wire/WareHouse.h"

void Jobs::SetWarehouseData(const std::vector<std::shared_ptr<Kivra::WareHouse>>& wareHouseList) {
  for (const auto& wareHouse : wareHouseList) {
    auto building = DataManager::Instance().AddWareHouse(wareHouse->WareHouseNo());
    // One warehouse that can't be added doesn't stop the others from loading.
    if (!building) continue;
    building->Set(wareHouse->WareHouseNo(), wareHouse->WareHouseRef(), wareHouse->TownRef(),
                  TownObjects::PlaceOf(*wareHouse), wareHouse->Direction());
    building->BuildState = BuildingBuildState::FIRSTPLACE;
  }
}

void Jobs::ApplyWarehouse() { TownObjects::SpawnBuildings<WareHouseData>(); }

engine::Routine Jobs::ApplyWareHouseChange(Changes<Kivra::WareHouseChangeBase> changes) {
  DataManager& data = DataManager::Instance();
  auto find = [](const auto& change) {
    return BuildingChanges::Find<WareHouseData>(IdentifierType::WareHouse, change->WareHouseNo());
  };
  for (const auto& change : changes) {
    if (const auto& move = change->WareHouseChangeMove()) {
      auto store = find(move);
      if (!store) continue;
      store->SetTownRefID(move->TownRef());
      store->SetLocalGridPos(TownObjects::PlaceOf(*move), move->Direction());
    } else if (const auto& upgrade = change->WareHouseChangeUpgrade(); upgrade && data.IsInMyTown()) {
      // Upgrades only count in the player's own town. Elsewhere both passes skip them.
      if (auto store = find(upgrade)) store->SetWareHouseRefID(upgrade->WareHouseRef());
    }
  }
  for (const auto& change : changes) {
    if (const auto& move = change->WareHouseChangeMove()) {
      BuildingChanges::FollowMove(find(move));
    } else if (const auto& upgrade = change->WareHouseChangeUpgrade(); upgrade && data.IsInMyTown()) {
      auto store = std::dynamic_pointer_cast<WareHouseController>(BuildingChanges::ShownController(find(upgrade)));
      // The cast gives null if no controller is shown or if it has another type. The upgrade then
      // stays in the data alone.
      if (store) data.IsOutdoor() ? store->UnderConstructionWareHouse() : store->SetDelayUnderConstruction();
    }
  }
  co_return;
}
