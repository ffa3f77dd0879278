#include "game/jobs/field/NamePlateJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/NamePlateData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/decorations/NamePlateManager.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "schema/wire/NamePlate.h"

void Jobs::SetNamePlateData(const std::vector<std::shared_ptr<Kivra::NamePlate>>& namePlateList) {
  for (const auto& plate : namePlateList) {
    auto data = TownObjects::AddNew(DataManager::Instance().NamePlates, plate->NamePlateNo());
    if (!data) continue;
    data->Set(plate->NamePlateNo(), plate->ArtifactRef(), plate->TownRef());
    data->SetPos(TownObjects::PlaceOf(*plate), plate->Direction());
    data->SetNamePlateDesc(plate->Text());
  }
}

void Jobs::ApplyNamePlate() {
  TownObjects::ForEachShown(DataManager::Instance().NamePlates, [](const std::shared_ptr<NamePlateData>& plate) {
    TownObjects::PutDown(NamePlateManager::Instance().Spawn(plate), plate->GridPos, plate->Direction);
  });
}

engine::Routine Jobs::ApplyNamePlateChange(Changes<Kivra::NamePlateChangeBase>) {
  engine::Pending("Jobs.ApplyNamePlateChange");
  co_return;
}
