/*
 * Turns wire records of the beauty shop into building data, and that data into what the player
 * sees. A full record fills the data, and spawning then works from the data alone. A change batch
 * names no shop, so the shop is found by its type. The batch is applied to the data as a whole
 * before the scene is touched, so the scene shows the final state.
 */
#include "game/jobs/buildings/BeautyShopJobs.h"

#include "game/data/town/buildings/BeautyShopData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/buildings/BuildingChanges.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/buildings/BuildingController.h"
#include "schema/design/Building.h"
#include "schema/wire/BeautyShop.h"

void Jobs::SetBeautyShopData(const std::shared_ptr<Kivra::BeautyShop>& beautyShop) {
  // A missing record or an unknown ref gives no design, hence no building, and the function ends
  // without touching the data.
  auto design = beautyShop ? Designs().BeautyShop->Item(beautyShop->BeautyShopRef()) : nullptr;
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

static void UpdateBeautyShopData(BeautyShopData& shop, const Kivra::BeautyShopChangeBase& change) {
  if (const auto& state = change.BeautyShopChangeState()) {
    shop.SetBeautyShopRefID(state->BeautyShopRef());
    shop.SetBuildingState(state->BuildAt(), state->State());
    // The interior takes the new design once the state is Normal. In other states it keeps the one
    // it had.
    if (state->State() == Kivra::BeautyShopState::Normal && shop.BeautyShopRef && shop.InteriorData) {
      shop.InteriorData->Set(shop.BeautyShopRef->GroupID(), shop.BeautyShopRef->ID());
    }
  } else if (const auto& move = change.BeautyShopChangeMove()) {
    shop.SetLocalGridPos(TownObjects::PlaceOf(*move), move->Direction());
  }
}

engine::Routine Jobs::ApplyBeautyShopChange(Changes<Kivra::BeautyShopChangeBase> changes) {
  auto shop = DataManager::Instance().GetBuilding<BeautyShopData>();
  if (!shop) co_return;
  for (const auto& change : changes) UpdateBeautyShopData(*shop, *change);

  auto controller = BuildingChanges::ShownController(shop);
  // Off the shown land, or before the shop is spawned, the data alone is enough.
  if (!controller) co_return;
  for (const auto& change : changes) {
    if (change->BeautyShopChangeState()) {
      if (const auto& design = shop->BeautyShopRef)
        BuildingChanges::Rebuild(shop, design->Area(), design->PivotOffset());
    } else if (change->BeautyShopChangeMove()) {
      BuildingChanges::FollowMove(shop);
      if (shop->IsWaitForBuild()) controller->CreateCreatureCtrl(true);
    }
  }
}
