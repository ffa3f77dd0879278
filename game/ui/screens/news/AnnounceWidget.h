#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// Shows news for all players. The pages are part of the screen's template.
class AnnounceWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Announce Widget";

  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
};
