#include "game/jobs/buildings/HouseJobs.h"

#include "engine/platform/Log.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/town/TownObjects.h"
#include "schema/design/Building.h"
#include "schema/wire/House.h"

static std::shared_ptr<HouseInteriorData> MakeInterior(const Kivra::House& house, std::int32_t group) {
  auto interior = std::make_shared<HouseInteriorData>();
  interior->Set(group, house.HouseRef(), house.TownRef());
  interior->SetLinoleums(house.LinoleumList());
  interior->SetWallpapers(house.WallPaperList());
  interior->SetParitions(house.PartitionList());
  interior->SetDecoItems(house.DecoItemList());
  return interior;
}

static void SetHouse(const Kivra::House& house) {
  auto design = BlueprintStorage::Instance().Tables.House->Item(house.HouseRef());
  DataManager& data = DataManager::Instance();
  auto building = design ? data.AddHouse(design->GroupID(), house.TownRef()) : nullptr;
  if (!building) return;
  building->Set(design->GroupID(), house.HouseRef(), house.TownRef(), TownObjects::PlaceOf(house), house.Direction());
  building->SetInteriorData(MakeInterior(house, design->GroupID()));
  building->SetInteriorPoint(house.InteriorPoint());
  building->BuildState = BuildingBuildState::FIRSTPLACE;
  if (data.IsInMyTown() && building->TownRefID == data.Town->TownRefID) {
    data.MyAvatar->HouseInteriorRef = house.HouseRef();
  }
}

void Jobs::SetHouseData(const std::vector<std::shared_ptr<Kivra::House>>& houseList) {
  for (const auto& house : houseList) SetHouse(*house);
}

void Jobs::ApplyHouse() { TownObjects::SpawnBuildings<HouseData>(); }

engine::Routine Jobs::ApplyHouseChange(Changes<Kivra::HouseChangeBase>) {
  engine::Pending("Jobs.ApplyHouseChange");
  co_return;
}

engine::Routine Jobs::ApplyLinoleumChange(Changes<Kivra::LinoleumChangeBase>) {
  engine::Pending("Jobs.ApplyLinoleumChange");
  co_return;
}

engine::Routine Jobs::ApplyWallpaperChange(Changes<Kivra::WallPaperChangeBase>) {
  engine::Pending("Jobs.ApplyWallpaperChange");
  co_return;
}

engine::Routine Jobs::ApplyPartitionChange(Changes<Kivra::PartitionChangeBase>) {
  engine::Pending("Jobs.ApplyPartitionChange");
  co_return;
}
