#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// Offers to multiply the reward of a delivered order for watching an advert. Who declines gets the plain one.
class OrderAdvertWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Order Advert Widget";

  void Start() override;
  void OnUpdateView() override;

  void OnClickPlayAd();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }
};
