#include "game/jobs/buildings/AquariumJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/town/TownObjects.h"
#include "schema/design/Building.h"
#include "schema/design/Fish.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/Fish.h"

static std::shared_ptr<AquariumInteriorData> MakeInterior(const Kivra::Aquarium& aquarium,
                                                          const Kivra::Blueprint::Aquarium& design) {
  auto interior = std::make_shared<AquariumInteriorData>();
  interior->Set(design.GroupID(), design.ID());
  interior->FishList = aquarium.FishList();
  if (const auto& reward = aquarium.FishRewardInfo()) {
    interior->RemainFishReward = reward->RemainFishReward();
    interior->FishRewardStartAt = reward->FishRewardStartAt();
    interior->FishRewardPerTime = reward->FishRewardPerTime();
  }
  for (const auto& tank : aquarium.FishTankList()) {
    (tank->Habitat() == Kivra::Blueprint::FishHabitat::Sea ? interior->SeaFishTank : interior->RiverFishTank) = tank;
  }
  return interior;
}

void Jobs::SetAquariumData(const std::shared_ptr<Kivra::Aquarium>& aquarium) {
  auto design = aquarium ? BlueprintStorage::Instance().Tables.Aquarium->Item(aquarium->AquariumRef()) : nullptr;
  auto building = design ? DataManager::Instance().AddAquarium(design->GroupID()) : nullptr;
  if (!building) return;
  building->Set(design->GroupID(), aquarium->AquariumRef(), aquarium->TownRef(), TownObjects::PlaceOf(*aquarium),
                aquarium->Direction());
  building->SetBuildingState(aquarium->BuildAt(), aquarium->State());
  building->BuildState = BuildingBuildState::FIRSTPLACE;
  building->SetInteriorData(MakeInterior(*aquarium, *design));
}

void Jobs::ApplyAquarium() { TownObjects::SpawnBuildings<AquariumData>(); }

engine::Routine Jobs::ApplyAquariumChange(Changes<Kivra::AquariumChangeBase>) {
  engine::Pending("Jobs.ApplyAquariumChange");
  co_return;
}
