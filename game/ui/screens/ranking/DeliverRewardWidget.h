#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string_view>

class CommonItemIcon;

// Goods that the player delivers in the delivery contest.
struct DeliverData {
  std::int64_t RankingId = 0;
  std::int32_t ItemRefId = 0, Amount = 0;
};

// Shows the rewards for a delivery before the player sends it.
class DeliverRewardWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "IndividualRankingMatch/DeliverReward/DeliverRewardWidget";

  static void Open(const DeliverData& delivery);
  void SetDeliverData(const DeliverData& delivery) { data = delivery; }
  void OnClickDeliverExec();
  void OnClickClose() { Hide(); }

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<CommonItemIcon> deliverItemIcon;
  engine::Ref<engine::SceneObject> rewardItemIconList;
  DeliverData data;

 private:
  bool isDelivered_ = false;
};
