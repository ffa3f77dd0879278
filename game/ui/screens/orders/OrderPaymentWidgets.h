#pragma once

#include "game/services/quests/TimedOrder.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

namespace engine {
class Label;
}

class TItemView;

// Asks for a price to change an order, and shows the reward that is at stake.
class OrderPaymentWidget : public PopupBaseType1 {
 public:
  void Start() override;

  engine::Ref<engine::SceneObject> button;
  engine::Ref<TItemView> rewardItem;
  engine::Ref<engine::Label> remainCount;
  TimedOrder data;
};

// Another reward for a time order that is not accepted yet. It lies over the talk, and stays until the reward has come.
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

// More time for an order whose time is up.
class OrderExtendWidget : public OrderPaymentWidget {
 public:
  void OnUpdateView() override;

  void OnClickButton();
  // The player lets it expire.
  void OnClickNo();
  void OnClickClose();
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
