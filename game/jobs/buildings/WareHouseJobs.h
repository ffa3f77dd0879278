#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the buildings of the silo and the barn.
namespace Jobs {

void SetWarehouseData(const std::vector<std::shared_ptr<Kivra::WareHouse>>& wareHouseList);
void ApplyWarehouse();
engine::Routine ApplyWareHouseChange(Changes<Kivra::WareHouseChangeBase> changes);

}  // namespace Jobs
