#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The silo and the barn as they stand in the town.
namespace Jobs {

void SetWarehouseData(const std::vector<std::shared_ptr<Kivra::WareHouse>>& wareHouseList);
void ApplyWarehouse();
engine::Routine ApplyWareHouseChange(Changes<Kivra::WareHouseChangeBase> changes);

}  // namespace Jobs
