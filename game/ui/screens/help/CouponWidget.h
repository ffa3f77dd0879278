#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

namespace engine {
class InputField;
}

// Lets the player enter the code of a coupon. So far the code is not sent to any server.
class CouponWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Coupon Widget";

  static void Open();

  void OnChangeInput();
  void OnClickSubmit();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;
  void OnEndExpand() override;

  engine::Ref<engine::InputField> uiInput;
};
