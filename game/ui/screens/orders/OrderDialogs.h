#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>

class DialogWidget;
class TimeOrderData;
class WillowOrderData;

// The part of the dialogue box that offers an order with a time limit. The player accepts the order, pays for another
// reward, or refuses the order if there is no other reward left.
class TimeOrderDialog final : public engine::Component {
 public:
  void Awake() override;

  void SetTimeOrder(std::shared_ptr<TimeOrderData> order);
  bool HasCustomView() const;
  // Called when the order has got another reward. The old reward fades out, then the new one appears.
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

// The part of the dialogue box that introduces an order which the player has just bought.
class WillowOrderDialog final : public engine::Component {
 public:
  void Awake() override { SetEnabled(false); }

  void SetWillowOrder(const std::shared_ptr<WillowOrderData>& /*order*/, int /*boxNo*/) { SetEnabled(true); }
  void OnQuestBuyCompleted(std::int32_t willowOrderRef);
};
