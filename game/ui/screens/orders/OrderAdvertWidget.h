#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// Offers to multiply the reward of a delivered order if the player watches an advert. If the player declines, they get
// the normal reward.
class OrderAdvertWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Order Advert Widget";

  void Start() override;
  void OnUpdateView() override;

  void OnClickPlayAd();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }
};
