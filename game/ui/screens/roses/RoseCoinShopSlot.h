#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/framework/views/items/TItem.h"

#include <memory>

class RoseItemEventData;

struct RoseCoinShopCellData final : IReuseCellData {
  RoseCoinShopCellData(int index, std::shared_ptr<RoseItemEventData> data) : Data(std::move(data)) { Index = index; }

  std::shared_ptr<RoseItemEventData> Data;
};

// An offer that costs roses, with how often it can still be bought and for how long. Its template is
// UI/RoseParts/Offer.
class RoseCoinShopSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickBuy();

 private:
  void SetupView();
  void ShowReward();
  void WatchEnd();
  void UpdateEventTime(engine::TimeSpan left) const;
  void UpdatePurchaseCountTimer();
  void UpdatePurchaseCount() const;
  void UpdateBuyButton() const;

  std::shared_ptr<RoseItemEventData> data;
  TItem reward;
  engine::SubscriptionSet disposables;  // these end when the slot shows another offer
};
