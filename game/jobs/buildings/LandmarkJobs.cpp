/*
 * Fills and shows the landmarks and applies batches of changes to them. A batch updates the data
 * for all its changes first and then the scene, so a landmark added and moved in one batch is
 * found by the move. Landmarks are looked up by number, and an unknown number is passed over.
 */
#include "game/jobs/buildings/LandmarkJobs.h"

#include "game/data/town/buildings/LandmarkData.h"
#include "game/jobs/buildings/BuildingChanges.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/buildings/BuildingManager.h"
#include "schema/wire/Landmark.h"

void Jobs::SetLandmarkData(const std::vector<std::shared_ptr<Kivra::Landmark>>& landmarkList) {
  for (const auto& landmark : landmarkList) {
    auto building = DataManager::Instance().AddLandmark(landmark->LandmarkNo());
    if (!building) continue;
    building->Set(landmark->LandmarkNo(), landmark->LandmarkRef(), landmark->TownRef(), TownObjects::PlaceOf(*landmark),
                  landmark->Direction());
    building->BuildState = BuildingBuildState::FIRSTPLACE;
  }
}

void Jobs::ApplyLandmark() { TownObjects::SpawnBuildings<LandmarkData>(); }

engine::Routine Jobs::ApplyLandmarkChange(std::vector<std::shared_ptr<Kivra::LandmarkChangeBase>> changes) {
  auto find = [](const auto& change) {
    return BuildingChanges::Find<LandmarkData>(IdentifierType::Landmark, change->LandmarkNo());
  };
  for (const auto& change : changes) {
    if (const auto& add = change->LandmarkChangeAdd()) {
      // SetLandmarkData() dereferences the entries of its list, so null is kept out here.
      if (add->Landmark()) SetLandmarkData({add->Landmark()});
    } else if (const auto& move = change->LandmarkChangeMove()) {
      if (auto landmark = find(move)) landmark->SetLocalGridPos(TownObjects::PlaceOf(*move), move->Direction());
    } else if (const auto& state = change->LandmarkChangeState()) {
      if (auto landmark = find(state)) landmark->SetLandmarkRefID(state->LandmarkRef());
    }
  }
  // New landmarks are not shown here: they come with a new land of the town, and appear when that land is shown.
  for (const auto& change : changes) {
    if (const auto& move = change->LandmarkChangeMove()) {
      // FollowMove() accepts the null that an unknown number gives.
      BuildingChanges::FollowMove(find(move));
    } else if (const auto& state = change->LandmarkChangeState()) {
      auto landmark = find(state);
      if (!BuildingChanges::IsShown(landmark)) continue;
      // A new design replaces the whole scene object: the old one must go before another is
      // spawned under the same ID.
      BuildingManager::Instance().Despawn(landmark->BuildingId);
      TownObjects::SpawnBuilding(landmark);
    }
  }
  co_return;
}
