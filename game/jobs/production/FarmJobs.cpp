#include "game/jobs/production/FarmJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/production/FarmData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "schema/design/Building.h"
#include "schema/wire/Farm.h"

// A plot has no front and no back.
static constexpr auto kDirection = Kivra::Blueprint::Direction::South;

void Jobs::SetFarmData(const std::vector<std::shared_ptr<Kivra::Farm>>& farmList) {
  for (const auto& farm : farmList) {
    auto data = TownObjects::AddNew(DataManager::Instance().Farms, farm->FarmNo());
    if (!data) continue;
    data->Set(farm->FarmNo(), farm->FarmRef(), farm->TownRef(), farm->UseAdCount());
    data->SetPos(TownObjects::PlaceOf(*farm), kDirection);
    data->SetCrop(farm->CropRef(), farm->GrowAt(), farm->StarProductId(), farm->StarProductCount());
    data->SetHelper(farm->HelperId());
    data->SetElement(farm->Element());
    data->SetOtherWater(farm->IsOtherWater());
    data->SetLuckyPowder(farm->LuckyPowder(), farm->LuckyPowderCount(), farm->EffectLevel(),
                         farm->SpecialLuckyPowderCount(), farm->BlueStarPowderCount());
  }
}

void Jobs::ApplyFarm() {
  DataManager& data = DataManager::Instance();
  for (const auto& [farmNo, farm] : data.Farms) {
    // The land of a guild has all of its fields on one page.
    if (farm->TownRefID != data.Town->TownRefID && !data.IsInAllianceTown()) continue;
    TownObjects::PutDown(FarmManager::Instance().Spawn(farm), farm->GridPos, kDirection, farm->Element);
  }
}

engine::Routine Jobs::ApplyFarmChange(std::vector<std::shared_ptr<Kivra::FarmChangeBase>>, bool) {
  engine::Pending("Jobs.ApplyFarmChange");
  co_return;
}
