#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>

namespace engine {
class Texture;
}

// An entry of the stock box: a purchase, or crystals that were earned with a partner's task.
struct StockCellData final : IReuseCellData {
  StockCellData(int index, std::shared_ptr<Kivra::Billing> billing);
  StockCellData(int index, std::shared_ptr<Kivra::OfferWall> reward);

  // Whether the entry ends within a day, and whether it has ended.
  bool isNeedAlert() const;
  bool isExpire() const;
  bool IsCollectable() const { return OfferwallReward || (isActive && !isExpire()); }

  std::shared_ptr<Kivra::Billing> Billing;
  std::shared_ptr<Kivra::OfferWall> OfferwallReward;
  std::string title, desc;
  std::shared_ptr<engine::Texture> iconTex;
  engine::DateTime endAt;  // MinValue if the entry has no end
  bool isActive = false;   // if false, a purchase cannot be taken

 private:
  void Describe(const Kivra::SaleItem& offer);
  void DescribeCrystals(std::int32_t saleItemRef);
  void DescribeCoins(std::int32_t saleItemRef);
  void DescribeChance(std::int32_t saleItemRef);
  // DescribePack() uses the event's name with the number in the product's code as the title. It returns false if no
  // event has this pack.
  template <class Events>
  bool DescribePack(const Events& events, const Kivra::SaleItem& offer);
  template <class Events, class Ref>
  void DescribeEvent(const Events& events, Ref ref, std::int32_t saleItemRef);
};

class StockBoxSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateBillingView();
  void UpdateOfferwallView();
  void OnTimeOut() { UpdateBillingView(); }
  void OnClickGetItem();

  std::shared_ptr<StockCellData> itemData;

 private:
  void ShowFrame(const char* sprite, bool isCollectable) const;

  engine::Subscription age_;
};
