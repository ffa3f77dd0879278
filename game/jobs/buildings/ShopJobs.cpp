#include "game/jobs/buildings/ShopJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/jobs/town/TownObjects.h"
#include "schema/wire/Shop.h"

void Jobs::SetShopData(const std::vector<std::shared_ptr<Kivra::Shop>>& shopList) {
  for (const auto& shop : shopList) {
    auto building = DataManager::Instance().AddShop(shop->ShopNo());
    if (!building) continue;
    building->Set(shop->ShopNo(), shop->ShopRef(), shop->TownRef(), TownObjects::PlaceOf(*shop), shop->Direction());
    building->SetShopDpItems(shop->ItemList(), shop->ItemExpireAt());
    building->BuildState = BuildingBuildState::FIRSTPLACE;
    auto interior = std::make_shared<ShopInteriorData>();
    interior->Set(shop->ShopNo(), shop->ShopRef());
    building->SetInteriorData(interior);
  }
}

void Jobs::ApplyShop() { TownObjects::SpawnBuildings<ShopData>(); }

engine::Routine Jobs::ApplyShopChange(Changes<Kivra::ShopChangeBase>) {
  engine::Pending("Jobs.ApplyShopChange");
  co_return;
}
