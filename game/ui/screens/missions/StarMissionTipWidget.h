#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// Shown after the player collected the reward of a star mission: explains what stars are good for, with a button that
// opens the web page about them.
class StarMissionTipWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "StarMissionTipWidget";

  void OnClickGo();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;
};
