#pragma once

#include "game/ui/screens/hud/parts/MainHUDSlotMenu.h"

// The menu of the town's other lands, in the lower left corner. Each slot is named by the number of its land.
class MainHUDMultiTownMenu final : public MainHUDSlotMenu {
 public:
  MainHUDMultiTownMenu() : MainHUDSlotMenu(140, "Icon") {}
  void Start() override;

  void UpdateView(bool lbActive);
  void UpdateViewInPosition();
  void UpdateSlotActivation();
  void ShowMenu(bool active) override;
  bool UpdateNewIcons() { return true; }

  // Returns the slot of the land if it is visible, else the button of the menu.
  SceneObject* GetTarget(std::string_view townRefID) const;
};
