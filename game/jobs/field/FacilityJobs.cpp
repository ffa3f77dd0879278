#include "game/jobs/field/FacilityJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/production/FacilityData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/workshops/FacilityManager.h"
#include "schema/wire/Facility.h"

void Jobs::SetFacilityData(const std::vector<std::shared_ptr<Kivra::Facility>>& facilityList) {
  for (const auto& facility : facilityList) {
    auto data = TownObjects::AddNew(DataManager::Instance().Facilities, facility->FacilityNo());
    if (!data) continue;
    data->Set(facility->FacilityNo(), facility->FacilityRef(), facility->TownRef());
    data->SetPos(TownObjects::PlaceOf(*facility), facility->Direction());
    data->SetState(facility->State(), facility->BuildAt());
    data->BuildState = FacilityBuildState::FIRSTPLACE;
  }
}

void Jobs::ApplyFacility() {
  TownObjects::ForEachShown(DataManager::Instance().Facilities, [](const auto& facility) {
    TownObjects::PutDown(FacilityManager::Instance().Spawn(facility), facility->GridPos, facility->Direction);
  });
}

engine::Routine Jobs::ApplyFacilityChange(Changes<Kivra::FacilityChangeBase>) {
  engine::Pending("Jobs.ApplyFacilityChange");
  co_return;
}

engine::Routine Jobs::ApplyFacilityInvenChange(Changes<Kivra::FacilityInvenChangeBase>) {
  engine::Pending("Jobs.ApplyFacilityInvenChange");
  co_return;
}
