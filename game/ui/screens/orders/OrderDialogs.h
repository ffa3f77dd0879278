#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>

class DialogWidget;
class TimeOrderData;
class WillowOrderData;

// The part of the dialogue box in which a time order is offered. The player accepts it, pays for another reward, or,
// when there is no other, turns it down.
class TimeOrderDialog final : public engine::Component {
 public:
  void Awake() override;

  void SetTimeOrder(std::shared_ptr<TimeOrderData> order);
  bool HasCustomView() const;
  // The order has another reward: the old one leaves, and then the new one pops in.
  void UpdateTimeOrderReward();
  void OnTimeOrderRewardDisappeared();

  void OnClickAccept();
  void OnClickTimeOrderSwitchReward();
  void OnClickTimeOrderAvandon();

 private:
  void SetTimeOrderView();
  void UpdateButtons();

  engine::Ref<DialogWidget> dialogWidget;
  engine::Ref<engine::SceneObject> timeOrderView;
  std::shared_ptr<TimeOrderData> timeOrderData;
};

// The part of the dialogue box that tells of a willow order which the player has just bought.
class WillowOrderDialog final : public engine::Component {
 public:
  void Awake() override { SetEnabled(false); }

  void SetWillowOrder(const std::shared_ptr<WillowOrderData>& /*order*/, int /*boxNo*/) { SetEnabled(true); }
  void OnQuestBuyCompleted(std::int32_t willowOrderRef);
};
