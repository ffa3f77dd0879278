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

// A slot of a stall, with what lies in it, if anything.
struct RoadShopCellData final : IReuseCellData {
  RoadShopCellData(std::int16_t slotNo, std::shared_ptr<Kivra::RoadShopItem> roadShopItem,
                   std::shared_ptr<Kivra::NpcTownRoadShopItem> npcRoadShopItem, bool addSlotCell);

  std::int16_t SlotNo;
  std::shared_ptr<Kivra::RoadShopItem> RoadShopItem;            // a player's ware
  std::shared_ptr<Kivra::NpcTownRoadShopItem> NpcRoadShopItem;  // one of the townsfolk's
  bool AddSlotCell;                                             // the row that buys another slot
};

// Its template is UI/Slots/RoadShopSlot. At home a touch on it sells something, collects what was earned, or shows the
// ware up close; elsewhere it tells of a sold ware's buyer, and its button buys.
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
  double clickableAt_ = 0;  // real time: impatient touches count once
};
