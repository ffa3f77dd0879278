#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/data/town/buildings/BuildingData.h"

#include <memory>
#include <vector>

class ShopInteriorData;

// A shop of the town. Its goods on display are replaced at regular times.
class ShopData final : public BuildingData {
 public:
  ShopData& Set(std::int32_t shopNo, std::int32_t shopRefID, std::int32_t townRefID, const Kivra::GrPos& pos,
                Kivra::Blueprint::Direction direction);
  void SetShopRefID(std::int32_t shopRefID);
  void SetInteriorData(std::shared_ptr<ShopInteriorData> interiorData) { InteriorData.swap(interiorData); }
  // Replaces the goods on display. In the player's own town, ShopChanged() becomes true if the player has not looked at
  // these goods yet or their time is over.
  void SetShopDpItems(std::vector<std::shared_ptr<Kivra::ShopItem>> items, engine::DateTime expireAt);
  void SetShopDpItemState(std::int32_t slotNo, Kivra::ShopItemState state, std::int64_t buyerId);

  // Whether the goods have changed, or their time has ended, since the player last looked at them.
  bool ShopChanged() const { return shopChanged_; }
  void SetShopChanged(bool changed);
  // In the player's own town, stores on this device that the player has seen the goods on display.
  void SaveExpireTime() const;

  std::shared_ptr<Kivra::Blueprint::Shop> ShopRef;
  std::vector<std::shared_ptr<Kivra::ShopItem>> DpItems;
  engine::DateTime DpExpireAt;
  std::shared_ptr<ShopInteriorData> InteriorData;

 private:
  std::string SavedUnder() const;

  bool shopChanged_ = false;
};
