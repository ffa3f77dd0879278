#include "game/jobs/production/SpecialtyMakerJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/workshops/SpecialtyMakerController.h"
#include "game/world/workshops/SpecialtyMakerManager.h"
#include "schema/wire/Specialty.h"

void Jobs::SetSpecialtyMakerData(const std::vector<std::shared_ptr<Kivra::SpecialtyMaker>>& specialtyMakerList) {
  for (const auto& maker : specialtyMakerList) {
    auto data = TownObjects::AddNew(DataManager::Instance().SpecialtyMakers, maker->SpecialtyMakerNo());
    if (!data) continue;
    data->Set(maker->SpecialtyMakerNo(), maker->SpecialtyRef(), maker->TownRef());
    data->SetPos(TownObjects::PlaceOf(*maker), maker->Direction());
    data->SetFinishAt(maker->FinishAt());
    data->SetHanderTarget(maker->HanderTarget());
    data->SetHanderId(maker->HanderId());
    data->SetHanderAccept(maker->HanderAccept());
    data->SetProductRef(maker->ProductRef());
    data->SetProductCount(maker->ProductCount());
  }
}

void Jobs::ApplySpecialtyMaker() {
  auto& manager = SpecialtyMakerManager::Instance();
  TownObjects::ForEachShown(DataManager::Instance().SpecialtyMakers, [&](const auto& maker) {
    TownObjects::PutDown(manager.Spawn(maker), maker->GridPos, maker->Direction);
  });
  manager.ChangeCtrlState();
}

engine::Routine Jobs::ApplySpecialtyMakerChange(Changes<Kivra::SpecialtyMakerChangeBase>) {
  engine::Pending("Jobs.ApplySpecialtyMakerChange");
  co_return;
}
