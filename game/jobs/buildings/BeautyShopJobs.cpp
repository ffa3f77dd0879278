#include "game/jobs/buildings/BeautyShopJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/buildings/BeautyShopData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/town/TownObjects.h"
#include "schema/design/Building.h"
#include "schema/wire/BeautyShop.h"

void Jobs::SetBeautyShopData(const std::shared_ptr<Kivra::BeautyShop>& beautyShop) {
  auto design =
      beautyShop ? BlueprintStorage::Instance().Tables.BeautyShop->Item(beautyShop->BeautyShopRef()) : nullptr;
  auto building = design ? DataManager::Instance().AddBeautyShop(design->GroupID()) : nullptr;
  if (!building) return;
  building->Set(design->GroupID(), beautyShop->BeautyShopRef(), beautyShop->TownRef(),
                TownObjects::PlaceOf(*beautyShop), beautyShop->Direction());
  building->SetBuildingState(beautyShop->BuildAt(), beautyShop->State());
  building->BuildState = BuildingBuildState::FIRSTPLACE;
  auto interior = std::make_shared<BeautyShopInteriorData>();
  interior->Set(design->GroupID(), design->ID());
  building->SetInteriorData(interior);
}

void Jobs::ApplyBeautyShop() { TownObjects::SpawnBuildings<BeautyShopData>(); }

engine::Routine Jobs::ApplyBeautyShopChange(Changes<Kivra::BeautyShopChangeBase>) {
  engine::Pending("Jobs.ApplyBeautyShopChange");
  co_return;
}
