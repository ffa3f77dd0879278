#pragma once

#include "game/services/quests/TimedOrder.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

namespace engine {
class Label;
}

class TItemView;

// Base of the screens that sell a change to an order. Shows the price and the order's reward.
class OrderPaymentWidget : public PopupBaseType1 {
 public:
  void Start() override;

  engine::Ref<engine::SceneObject> button;
  engine::Ref<TItemView> rewardItem;
  engine::Ref<engine::Label> remainCount;
  TimedOrder data;
};

// Sells another reward for an order that the player has not accepted yet. Lies over the dialogue box, and stays open
// until the new reward has arrived.
class TimeOrderSwitchRewardWidget final : public OrderPaymentWidget {
 public:
  static constexpr std::string_view kID = "TimeOrder Switch Reward Widget";

  void SetTimeOrder(std::shared_ptr<TimeOrderData> order) { data = std::move(order); }
  std::shared_ptr<Kivra::Blueprint::TimeOrderSwitch> GetCost() const;
  void OnSetupView() override;
  void OnUpdateView() override;

  void OnClickButton();
  void OnClickClose() { Hide(); }
  void OnNavigateBack() { Hide(); }
};

// Sells more time for an order that has expired.
class OrderExtendWidget : public OrderPaymentWidget {
 public:
  void OnUpdateView() override;

  void OnClickButton();
  // Called when the player does not want more time. Unlike OnClickClose(), also tells them that the order has expired.
  void OnClickNo();
  void OnClickClose() { CloseView(); }
  void OnNavigateBack() { OnClickClose(); }

  engine::Ref<engine::Label> fameCount, orderDesc;
};

class TimeOrderExtendWidget final : public OrderExtendWidget {
 public:
  static constexpr std::string_view kID = "TimeOrder Extend Widget";

  void SetTimeOrder(std::shared_ptr<TimeOrderData> order) { data = std::move(order); }
};

class WillowOrderExtendWidget final : public OrderExtendWidget {
 public:
  static constexpr std::string_view kID = "WillowOrder Extend Widget";

  void SetWillowOrder(std::shared_ptr<WillowOrderData> order) { data = std::move(order); }
};
