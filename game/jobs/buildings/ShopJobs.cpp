/*
 * Keeps shops, their goods and their rooms in line with incoming records. Data is updated for the
 * whole batch first. Then the scene follows in up to two places, the building on the shown land
 * and the shop room that the player is in. Either place may be missing on its own, and the update
 * then skips it. Sold goods bring a buyer to the building, and an update of the goods sends the
 * buyer away.
 */
#include "game/jobs/buildings/ShopJobs.h"

#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/jobs/buildings/BuildingChanges.h"
#include "game/jobs/town/TownObjects.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/buildings/ShopController.h"
#include "game/world/rooms/InteriorManager.h"
#include "game/world/rooms/ShopInteriorController.h"
#include "schema/wire/Shop.h"

static std::shared_ptr<ShopData> ShopNumbered(std::int32_t shopNo) {
  return BuildingChanges::Find<ShopData>(IdentifierType::Shop, shopNo);
}

// Works for a full record and for an added shop, which share these accessors. The caller picks the
// build state. The interior object is new on each successful call.
template <class Record>
static std::shared_ptr<ShopData> SetShop(const Record& record, BuildingBuildState buildState) {
  auto shop = DataManager::Instance().AddShop(record.ShopNo());
  if (!shop) return nullptr;
  shop->Set(record.ShopNo(), record.ShopRef(), record.TownRef(), TownObjects::PlaceOf(record), record.Direction());
  shop->BuildState = buildState;
  shop->SetInteriorData(std::make_shared<ShopInteriorData>());
  shop->InteriorData->Set(record.ShopNo(), record.ShopRef());
  return shop;
}

void Jobs::SetShopData(const std::vector<std::shared_ptr<Kivra::Shop>>& shopList) {
  for (const auto& record : shopList) {
    auto shop = SetShop(*record, BuildingBuildState::FIRSTPLACE);
    // SetShop() does not touch the goods, so they are filled in here.
    if (shop) shop->SetShopDpItems(record->ItemList(), record->ItemExpireAt());
  }
}

void Jobs::ApplyShop() { TownObjects::SpawnBuildings<ShopData>(); }

// Returns the room of the shop if the player is in it, else nullptr.
static std::shared_ptr<ShopInteriorController> EnteredShop(std::int32_t shopNo) {
  auto room = InteriorManager::Instance().Find<ShopInteriorController>();
  return room && room->Data->BuildingId.No() == shopNo ? room : nullptr;
}

static std::shared_ptr<ShopController> ShownShop(std::int32_t shopNo) {
  return std::dynamic_pointer_cast<ShopController>(BuildingChanges::ShownController(ShopNumbered(shopNo)));
}

// Call this after the shop's data has its new goods, because the reload is given none.
static void ApplyShopDisplayItem(std::int32_t shopNo) {
  auto room = EnteredShop(shopNo);
  if (!room) return;
  room->LoadDisplayItems();
  room->PlayFxDP();
  // Closes these screens, because they show goods that are gone now.
  for (const char* screen : {"TryOn Widget", "DisplayFurniture Widget"}) {
    // The result of Find() is dereferenced directly, so it is called just for a screen that
    // IsActive() reports.
    if (WidgetManager::Instance().IsActive(screen))
      WidgetManager::Instance().Find(screen)->SendMessage("OnNavigateBack");
  }
}

static void ShowSoldSlot(std::int32_t shopNo, std::int32_t slotNo) {
  // The player may be in the room while the building is shown, or just one of the two may exist,
  // so they are updated separately.
  if (auto room = EnteredShop(shopNo)) room->ChageDisplayItem(slotNo);
  if (auto shop = ShownShop(shopNo)) shop->SpawnBuyer();
}

static void UpdateShopData(const Kivra::ShopChangeBase& change) {
  if (const auto& add = change.ShopChangeAdd()) {
    // An added shop starts under construction, unlike the shops from SetShopData().
    // ShowShopChange() then spawns it with the construction sound.
    SetShop(*add, BuildingBuildState::CONSTRUCTSTART);
  } else if (const auto& move = change.ShopChangeMove()) {
    if (auto shop = ShopNumbered(move->ShopNo())) shop->SetLocalGridPos(TownObjects::PlaceOf(*move), move->Direction());
  } else if (const auto& state = change.ShopChangeState()) {
    auto shop = ShopNumbered(state->ShopNo());
    if (shop) shop->SetShopRefID(state->ShopRef());
    // The interior takes the new design together with the shop, whatever the build state.
    if (shop && shop->InteriorData) shop->InteriorData->Set(state->ShopNo(), state->ShopRef());
  } else if (const auto& goods = change.ShopChangeItemUpdate()) {
    if (auto shop = ShopNumbered(goods->ShopNo())) shop->SetShopDpItems(goods->ItemList(), goods->ItemExpireAt());
  } else if (const auto& sold = change.ShopChangeItemState()) {
    if (auto shop = ShopNumbered(sold->ShopNo()))
      shop->SetShopDpItemState(sold->SlotNo(), sold->State(), sold->BuyerId());
  } else if (const auto& paid = change.ShopChangeItemRewardCollect()) {
    // Collecting the reward marks the slot as sold out and resets its buyer to 0.
    if (auto shop = ShopNumbered(paid->ShopNo()))
      shop->SetShopDpItemState(paid->SlotNo(), Kivra::ShopItemState::SoldOut, 0);
  }
}

static void ShowShopChange(const Kivra::ShopChangeBase& change) {
  if (const auto& add = change.ShopChangeAdd()) {
    BuildingChanges::BeginConstruction(ShopNumbered(add->ShopNo()));
  } else if (const auto& move = change.ShopChangeMove()) {
    BuildingChanges::FollowMove(ShopNumbered(move->ShopNo()));
  } else if (const auto& state = change.ShopChangeState()) {
    auto shop = ShopNumbered(state->ShopNo());
    if (shop && shop->ShopRef) BuildingChanges::Rebuild(shop, shop->ShopRef->Area(), shop->ShopRef->PivotOffset());
  } else if (const auto& goods = change.ShopChangeItemUpdate()) {
    ApplyShopDisplayItem(goods->ShopNo());
    if (auto shop = ShownShop(goods->ShopNo())) shop->DespawnBuyer();
  } else if (const auto& sold = change.ShopChangeItemState()) {
    ShowSoldSlot(sold->ShopNo(), sold->SlotNo());
  } else if (const auto& paid = change.ShopChangeItemRewardCollect()) {
    ShowSoldSlot(paid->ShopNo(), paid->SlotNo());
  }
}

engine::Routine Jobs::ApplyShopChange(Changes<Kivra::ShopChangeBase> changes) {
  // This pass also creates added shops, so later changes in the same batch can find them.
  for (const auto& change : changes) UpdateShopData(*change);
  for (const auto& change : changes) ShowShopChange(*change);
  co_return;
}

engine::Routine Jobs::ApplyShopDisplayItems(std::int32_t shopNo, std::vector<std::shared_ptr<Kivra::ShopItem>> items,
                                            engine::DateTime expireAt) {
  // The goods are stored before the room reloads. The room is refreshed as for an item update, but
  // a buyer at the building stays.
  if (auto shop = ShopNumbered(shopNo)) shop->SetShopDpItems(std::move(items), expireAt);
  ApplyShopDisplayItem(shopNo);
  co_return;
}
