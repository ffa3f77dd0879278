#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the houses of the town and their rooms. As with all things of the town, SetHouseData() fills the data when a
// town is entered, and ApplyHouse() shows what stands on the shown land.
namespace Jobs {

void SetHouseData(const std::vector<std::shared_ptr<Kivra::House>>& houseList);
void ApplyHouse();
engine::Routine ApplyHouseChange(Changes<Kivra::HouseChangeBase> changes);
engine::Routine ApplyLinoleumChange(Changes<Kivra::LinoleumChangeBase> changes);
engine::Routine ApplyWallpaperChange(Changes<Kivra::WallPaperChangeBase> changes);
engine::Routine ApplyPartitionChange(Changes<Kivra::PartitionChangeBase> changes);

}  // namespace Jobs
