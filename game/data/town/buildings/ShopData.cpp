/*
 * Keeps a shop's grade and its goods on display, and remembers on the device which goods the
 * player has seen. The expiry time identifies a set of goods: SetShopDpItems compares it with the
 * stored one, and SetShopChanged(false) stores it. Set comes first, since the storage key is the
 * interior's number.
 */
#include "game/data/town/buildings/ShopData.h"

#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Building.h"
#include "schema/wire/Shop.h"

ShopData& ShopData::Set(std::int32_t shopNo, std::int32_t shopRefID, std::int32_t townRefID, const Kivra::GrPos& pos,
                        Kivra::Blueprint::Direction direction) {
  BuildingData::Set({IdentifierType::Shop, shopNo}, {IdentifierType::ShopInterior, shopRefID}, townRefID, pos,
                    direction);
  SetShopRefID(shopRefID);
  return *this;
}

void ShopData::SetShopRefID(std::int32_t shopRefID) {
  SetInteriorId(shopRefID);
  ShopRef = Designs().Shop->Item(shopRefID);
  if (ShopRef) BGM = ShopRef->BGM();
}

void ShopData::SetShopDpItems(std::vector<std::shared_ptr<Kivra::ShopItem>> items, engine::DateTime expireAt) {
  DpItems = std::move(items);
  DpExpireAt = expireAt;
  auto& data = DataManager::Instance();
  // A default expiry time means there is nothing to compare, so the goods are replaced without
  // touching the flag.
  if (!data.IsInMyTown() || expireAt == engine::DateTime()) return;
  // Compares whole seconds, because the device stores no fractions.
  bool seen = data.Local->GetShopUpdateTime(SavedUnder()).ToUnixSeconds() == expireAt.ToUnixSeconds();
  // Goods already seen count as changed once they expire. The flag is only raised here;
  // SetShopChanged(false) lowers it.
  if (!seen || expireAt <= ServerNow()) shopChanged_ = true;
}

void ShopData::SetShopDpItemState(std::int32_t slotNo, Kivra::ShopItemState state, std::int64_t buyerId) {
  for (const auto& item : DpItems) {
    if (item->SlotNo() != slotNo) continue;
    item->SetState(state);
    item->SetBuyerId(buyerId);
  }
}

void ShopData::SetShopChanged(bool changed) {
  shopChanged_ = changed;
  if (!changed) SaveExpireTime();
}

void ShopData::SaveExpireTime() const {
  auto& data = DataManager::Instance();
  if (data.IsInMyTown()) data.Local->SetShopUpdateTime(SavedUnder(), DpExpireAt);
}

// A new grade changes this key, so times saved under the former grade are no longer found.
std::string ShopData::SavedUnder() const { return std::to_string(InteriorId.No()); }
