/*
 * Loads the statues of a town, applies the server's changes to them and plays the praying of the
 * player's character. A statue is kept in two places that have to agree: as a building in the
 * data, from which the world is filled, and as a record in WorShipStatueSaveData. Adding and
 * removing therefore touch both, while a move only changes the building. SetWorpShipData() has to
 * run before ApplyActivityBuilding(), which spawns what the data holds.
 */
#include "game/jobs/buildings/WorshipStatueJobs.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/ActionStates.h"
#include "game/data/HudNews.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/jobs/buildings/BuildingChanges.h"
#include "game/jobs/town/TownObjects.h"
#include "game/net/requests/WorshipStatueRequests.h"
#include "game/world/buildings/BuildingManager.h"
#include "schema/wire/ActivityBuilding.h"

void Jobs::SetWorpShipData(const std::vector<std::shared_ptr<Kivra::ActBuilding>>& actBuildingList) {
  DataManager& data = DataManager::Instance();
  // The save data gets the whole list, including statues for which no building is added below.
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
  // The job owns its list, so it can hand it on without a copy.
  DataManager::Instance().WorShipStatueSaveData->InitAll(std::move(contractAddressList));
  co_return;
}

// Adds one statue to the data and, if it belongs to what is on show, to the world. A missing
// record, or one that gives no building, changes nothing in the save data.
static void AddStatue(const std::shared_ptr<Kivra::ActBuilding>& record) {
  DataManager& data = DataManager::Instance();
  auto statue = record ? data.AddWorShip(record->BuildingNo(), record->TownRef()) : nullptr;
  if (!statue) return;
  // The entry with this number goes out before the new record comes in, so that a statue told
  // twice isn't listed twice.
  data.WorShipStatueSaveData->OnOutActBuildingRemove(record->BuildingNo());
  data.WorShipStatueSaveData->OnOutActBuildingAdd(record);
  statue->Set(record->BuildingNo(), record->BuildingRef(), record->TownRef(), TownObjects::PlaceOf(*record),
              record->Direction());
  statue->BuildState = BuildingBuildState::FIRSTPLACE;
  // Runs last because the place has to be set before the statue can be shown. A statue that
  // already has a controller isn't spawned again.
  if (BuildingChanges::IsShown(statue) && !BuildingChanges::ShownController(statue)) TownObjects::SpawnBuilding(statue);
}

engine::Routine Jobs::ApplyWorShipActBuilding(Changes<Kivra::ActBuildingChangeBase> changes) {
  DataManager& data = DataManager::Instance();
  auto find = [](const auto& change) {
    return BuildingChanges::Find<WorshipStatueData>(IdentifierType::WorShipStatue, change->BuildingNo());
  };
  // One pass is enough here, as each change updates the data and the world together. A move can
  // thus find a statue that was added earlier in the same list.
  for (const auto& change : changes) {
    if (const auto& add = change->ActBuildingChangeAdd()) {
      AddStatue(add->NewActBuilding());
    } else if (const auto& move = change->ActBuildingChangeMove()) {
      auto statue = find(move);
      if (!statue) continue;
      statue->SetTownRefID(move->TownRef());
      statue->SetLocalGridPos(TownObjects::PlaceOf(*move), move->Direction());
      BuildingChanges::FollowMove(statue);
    } else if (const auto& remove = change->ActBuildingChangeRemove()) {
      auto statue = find(remove);
      if (!statue) continue;
      // The data entry is dropped last, after the building has left the world and the save data.
      BuildingManager::Instance().Despawn(statue->BuildingId);
      data.WorShipStatueSaveData->OnOutActBuildingRemove(remove->BuildingNo());
      data.Buildings.Remove(InstanceID{IdentifierType::WorShipStatue, remove->BuildingNo()});
    }
  }
  HudNews::View = true;
  co_return;
}

engine::Routine Jobs::ApplyWorShipAvatarActBuilding(Changes<Kivra::AvatarActBuildingChangeBase> changes) {
  for (const auto& change : changes) DataManager::Instance().WorShipStatueSaveData->AddAvatarActBuilding(*change);
  co_return;
}

engine::Routine Jobs::StarWorShipStuateAni(std::function<bool()> isStillHere, Core::Action<> action) {
  co_yield engine::WaitForSeconds(0.5f);
  auto* player = AvatarManager::Instance().GetPlayerCharacter();
  // The check comes after the wait, so it tells where things stand now and not when the job began.
  // `isStillHere` must hold a function, while `action` may be empty. In all, `action` runs about
  // 1.5 seconds after the start.
  if (player && isStillHere()) player->ChangeState(std::make_shared<CharacterStateWorShipStatue>());
  co_yield engine::WaitForSeconds(1);
  if (action) action();
  co_yield nullptr;
}
