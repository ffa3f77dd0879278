#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The houses of the town and their rooms: Set fills the data from the bag of a town that is entered, Apply puts up
// what stands on the page that is shown. So do all jobs for the things of the town.
namespace Jobs {

void SetHouseData(const std::vector<std::shared_ptr<Kivra::House>>& houseList);
void ApplyHouse();
engine::Routine ApplyHouseChange(Changes<Kivra::HouseChangeBase> changes);
engine::Routine ApplyLinoleumChange(Changes<Kivra::LinoleumChangeBase> changes);
engine::Routine ApplyWallpaperChange(Changes<Kivra::WallPaperChangeBase> changes);
engine::Routine ApplyPartitionChange(Changes<Kivra::PartitionChangeBase> changes);

}  // namespace Jobs
