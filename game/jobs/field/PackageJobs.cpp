#include "game/jobs/field/PackageJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/PackageData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/finds/PackageManager.h"
#include "schema/wire/Package.h"

void Jobs::SetPackageData(const std::vector<std::shared_ptr<Kivra::Package>>& packageList) {
  for (const auto& package : packageList) {
    auto data = TownObjects::AddNew(DataManager::Instance().Packages, package->PackageNo());
    if (!data) continue;
    data->Set(package->PackageNo(), package->TownRef(), package->State(), package->ItemState(),
              package->WillRemoveAt());
    data->SetPos(TownObjects::PlaceOf(*package));
  }
}

void Jobs::ApplyPackage() {
  TownObjects::ForEachShown(DataManager::Instance().Packages,
                            [](const auto& package) { PackageManager::Instance().Spawn(package); });
}

engine::Routine Jobs::ApplyPackageChange(Changes<Kivra::PackageChangeBase>) {
  engine::Pending("Jobs.ApplyPackageChange");
  co_return;
}
