#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// Explains what fame is and how to earn it.
class FameInfoWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Fame Info Widget";

  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
};
