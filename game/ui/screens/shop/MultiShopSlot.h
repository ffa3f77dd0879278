#pragma once

#include "engine/reactive/Subscription.h"
#include "game/foundation/Action.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Texture;
struct TimeSpan;
}  // namespace engine

// One of a shop's wares, and what it costs.
struct MultiShopSlotData final : IReuseCellData {
  std::string Name;
  std::string BgSpriteName;  // behind the picture; for clothes their quality, as a number
  std::string TextureName;   // the picture; for clothes the number of the piece
  std::shared_ptr<Kivra::SaleItem> SaleItem;
  std::int32_t CostCrystal = 0;  // 0 when something else is paid
  std::shared_ptr<Kivra::RewardItem> CostTicket;
  std::int32_t Amount = 0;
  std::int32_t FameBonusDiaQty = 0;  // crystals on top, for the player's fame
  Core::Action<> OnClick;            // buys it. What has none is sold for real money, which the game does not take.

  bool IsSkinSlot = false;           // something to wear
  bool IsEquipmentFragment = false;  // a part of it
  std::shared_ptr<Kivra::Blueprint::Equipment> Equipment;

  bool IsAdSlot = false;  // paid for by watching an advert
  std::int32_t AdvertId = 0;

  // So many more for the same price, and how much that is in percent. Below 1 it is not mentioned.
  std::int32_t DiscountNum = 0;
  std::int32_t Percent = 0;

  std::int32_t Order = 0, Size = 0;
  bool IsIndividualRankingTargetItem = false;  // counts for the match that is on
};

// Shows one of a shop's wares, with the button that buys it or plays its advert. Its template is UI/Shop/MultiShopSlot.
class MultiShopSlot : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateView();

  void OnClickBuy();
  void OnClickAd();

  void OnEnable() override;
  void OnDisable() override;

  engine::Ref<engine::SceneObject> RedNode;  // marks an advert that can be watched
  std::shared_ptr<MultiShopSlotData> slotData;

 protected:
  // Where wares of another kind than the store's differ.
  virtual bool HasTickets(const Kivra::RewardItem& price) const;
  virtual bool CanBuy() const;
  virtual bool AsksBeforeBuying() const;
  virtual void Buy();
  virtual void ShowProduct();
  virtual std::string WaitingText(engine::TimeSpan left) const;

 private:
  // Whether the player can pay it.
  bool ShowPrice();
  void ShowPrice(const std::shared_ptr<engine::Texture>& icon, std::int32_t amount, bool isFulfilled);
  void SetDisCount();
  void ShowAdvert();
  void UpdateRemainingTime();
  bool HasCrystals() const;

  engine::Subscription countdown_;
};
