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

// An item on sale in a shop, with its price.
struct MultiShopSlotData final : IReuseCellData {
  std::string Name;
  std::string BgSpriteName;  // sprite behind the picture; for clothes their quality, as a number
  std::string TextureName;   // name of the picture; for clothes the number of the piece
  std::shared_ptr<Kivra::SaleItem> SaleItem;
  std::int32_t CostCrystal = 0;  // 0 if the price is not in crystals
  std::shared_ptr<Kivra::RewardItem> CostTicket;
  std::int32_t Amount = 0;
  std::int32_t FameBonusDiaQty = 0;  // extra crystals for the player's fame
  Core::Action<> OnClick;  // Buys the item. Empty for items that cost real money, which the game does not take.

  bool IsSkinSlot = false;           // clothes, or a fragment of them
  bool IsEquipmentFragment = false;  // a fragment of a piece of clothing
  std::shared_ptr<Kivra::Blueprint::Equipment> Equipment;

  bool IsAdSlot = false;  // paid for by watching an advert
  std::int32_t AdvertId = 0;

  // The number of free extras and their share in percent. The extras are shown only if `Percent` is above 0.
  std::int32_t DiscountNum = 0;
  std::int32_t Percent = 0;

  std::int32_t Order = 0, Size = 0;
  bool IsIndividualRankingTargetItem = false;  // counts in the running delivery contest
};

// Shows one item of a shop, with the button that buys it or plays its advert. Its template is UI/Shop/MultiShopSlot.
class MultiShopSlot : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateView();

  void OnClickBuy();
  void OnClickAd();

  void OnEnable() override;
  void OnDisable() override;

  engine::Ref<engine::SceneObject> RedNode;  // mark for an advert that can be watched now
  std::shared_ptr<MultiShopSlotData> slotData;

 protected:
  // BarnItemExchanger's slots override these functions.
  virtual bool HasTickets(const Kivra::RewardItem& price) const;
  virtual bool CanBuy() const;
  virtual bool AsksBeforeBuying() const;
  virtual void Buy();
  virtual void ShowProduct();
  virtual std::string WaitingText(engine::TimeSpan left) const;

 private:
  // Shows the price. Returns false if the player has too few tickets for it. For a price in crystals it always returns
  // true.
  bool ShowPrice();
  void ShowPrice(const std::shared_ptr<engine::Texture>& icon, std::int32_t amount, bool isFulfilled);
  void SetDisCount();
  void ShowAdvert();
  void UpdateRemainingTime();
  bool HasCrystals() const;

  engine::Subscription countdown_;
};
