#include "game/jobs/buildings/WorshipStatueJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/net/requests/WorshipStatueRequests.h"
#include "schema/wire/ActivityBuilding.h"

void Jobs::SetWorpShipData(const std::vector<std::shared_ptr<Kivra::ActBuilding>>& actBuildingList) {
  if (actBuildingList.empty()) return;
  DataManager& data = DataManager::Instance();
  data.WorShipStatueSaveData->actBuildingHas = actBuildingList;
  for (const auto& statue : actBuildingList) {
    auto building = data.AddWorShip(statue->BuildingNo(), statue->TownRef());
    if (!building) continue;
    building->Set(statue->BuildingNo(), statue->BuildingRef(), statue->TownRef(), TownObjects::PlaceOf(*statue),
                  statue->Direction());
    building->BuildState = BuildingBuildState::FIRSTPLACE;
  }
}

void Jobs::ApplyActivityBuilding() { TownObjects::SpawnBuildings<WorshipStatueData>(); }

engine::Routine Jobs::WorShipStatueSbtReqJob() {
  NetworkHelper::SendGetWorShipStatueSbtReq();
  co_return;
}

engine::Routine Jobs::ApplyWorShipData(std::vector<std::string> contractAddressList) {
  DataManager::Instance().WorShipStatueSaveData->InitAll(std::move(contractAddressList));
  co_return;
}

engine::Routine Jobs::ApplyWorShipActBuilding(Changes<Kivra::ActBuildingChangeBase>) {
  engine::Pending("Jobs.ApplyWorShipActBuilding");
  co_return;
}

engine::Routine Jobs::ApplyWorShipAvatarActBuilding(Changes<Kivra::AvatarActBuildingChangeBase>) {
  engine::Pending("Jobs.ApplyWorShipAvatarActBuilding");
  co_return;
}
