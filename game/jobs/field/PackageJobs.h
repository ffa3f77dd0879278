#pragma once

#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The packages that visitors have left in the town.
namespace Jobs {

void SetPackageData(const std::vector<std::shared_ptr<Kivra::Package>>& packageList);
void ApplyPackage();

}  // namespace Jobs
