#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// The player's achievements, with tabs for the sets of outfits and of furniture.
class AchieveWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Achieve Widget";

  // Marks the tabs with a reward that can be claimed.
  void UpdateTabNew();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;
  void OnBeginShrink() override;
};
