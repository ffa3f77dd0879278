#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the parcels that visitors have left in the town.
namespace Jobs {

void SetPackageData(const std::vector<std::shared_ptr<Kivra::Package>>& packageList);
void ApplyPackage();
void UpdatePackageData(const Changes<Kivra::PackageChangeBase>& changes);
void ApplyPackage(const Changes<Kivra::PackageChangeBase>& changes);
engine::Routine ApplyPackageChange(Changes<Kivra::PackageChangeBase> changes);

}  // namespace Jobs
