#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>

namespace engine {
class TextureWidget;
}

// A slot of a stall. One of the two wares is set, or neither if the slot is empty.
struct RoadShopCellData final : IReuseCellData {
  RoadShopCellData(std::int16_t slotNo, std::shared_ptr<Kivra::RoadShopItem> roadShopItem,
                   std::shared_ptr<Kivra::NpcTownRoadShopItem> npcRoadShopItem, bool addSlotCell);

  std::int16_t SlotNo;
  std::shared_ptr<Kivra::RoadShopItem> RoadShopItem;            // a player's ware
  std::shared_ptr<Kivra::NpcTownRoadShopItem> NpcRoadShopItem;  // a ware in the NPCs' town
  bool AddSlotCell;                                             // whether this row buys another slot
};

// The row of a slot. At home, a touch on it lets the player fill an empty slot, collects what was earned, or shows the
// ware up close. In other towns, a touch shows the buyer of a sold ware, and the button buys. Its template is
// UI/Slots/RoadShopSlot.
class RoadShopSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& data) override;

  void OnClickSlot();
  void OnClickBuy();
  void OnClickInfo();
  void OnPressItemSlot();
  void OnReleaseItemSlot();

  engine::Ref<engine::SceneObject> saleView, addItemView, addSlotView, emptyView;
  engine::Ref<engine::SceneObject> soldOut, onSale, priceButton, lockView, buyButton, advertMark;
  engine::Ref<engine::TextureWidget> icon;
  std::shared_ptr<RoadShopCellData> cellData;

 private:
  void ShowFace(const engine::Ref<engine::SceneObject>& face) const;
  void SetAddSlot();
  void SetAddItem();
  void SetShopItem(const Kivra::RoadShopItem& ware);
  void SetNpcShopItem(const Kivra::NpcTownRoadShopItem& ware);
  void ShowItem(const TItem& shown);
  void SetLock();
  void ShowBuyer(const Kivra::RoadShopItem& ware);
  void ShowState(const Kivra::RoadShopItem& ware);
  void ShowPrice(std::int32_t price, std::string_view currency);

  void CollectSoldItem(const Kivra::RoadShopItem& ware);
  void BuyFromPlayer(const Kivra::RoadShopItem& ware);
  void BuyFromTownsfolk(const Kivra::NpcTownRoadShopItem& ware);

  TItem item;
  std::int32_t itemLevel = 0;
  double clickableAt_ = 0;  // real time until which further touches are ignored
};
