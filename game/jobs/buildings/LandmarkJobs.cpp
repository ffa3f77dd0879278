#include "game/jobs/buildings/LandmarkJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/jobs/town/TownObjects.h"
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

engine::Routine Jobs::ApplyLandmarkChange(std::vector<std::shared_ptr<Kivra::LandmarkChangeBase>>) {
  engine::Pending("Jobs.ApplyLandmarkChange");
  co_return;
}
