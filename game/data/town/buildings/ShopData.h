#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/data/town/buildings/BuildingData.h"

#include <memory>
#include <vector>

class ShopInteriorData;

// A shop of the town. It puts other goods on display every so often.
class ShopData final : public BuildingData {
 public:
  ShopData& Set(std::int32_t shopNo, std::int32_t shopRefID, std::int32_t townRefID, const Kivra::GrPos& pos,
                Kivra::Blueprint::Direction direction);
  void SetShopRefID(std::int32_t shopRefID);
  void SetInteriorData(std::shared_ptr<ShopInteriorData> interiorData) { InteriorData.swap(interiorData); }
  // In the player's own town the shop counts as changed, unless the player has looked at this display already.
  void SetShopDpItems(std::vector<std::shared_ptr<Kivra::ShopItem>> items, engine::DateTime expireAt);
  void SetShopDpItemState(std::int32_t slotNo, Kivra::ShopItemState state, std::int64_t buyerId);

  // Whether the player has yet to look at what is on display.
  bool ShopChanged() const { return shopChanged_; }
  void SetShopChanged(bool changed);
  // Remembers on this device which display the player has seen.
  void SaveExpireTime() const;

  std::shared_ptr<Kivra::Blueprint::Shop> ShopRef;
  std::vector<std::shared_ptr<Kivra::ShopItem>> DpItems;
  engine::DateTime DpExpireAt;
  std::shared_ptr<ShopInteriorData> InteriorData;

 private:
  std::string SavedUnder() const;

  bool shopChanged_ = false;
};
