#pragma once

#include "game/ui/screens/hud/parts/MainHUDSlotMenu.h"

// The way to the other lands of the town, in the lower left corner. Each slot is named by its land's number.
class MainHUDMultiTownMenu final : public MainHUDSlotMenu {
 public:
  MainHUDMultiTownMenu() : MainHUDSlotMenu(140, "Icon") {}
  void Start() override;

  void UpdateView(bool lbActive);
  void UpdateViewInPosition();
  void UpdateSlotActivation();
  void ShowMenu(bool active) override;
  bool UpdateNewIcons() { return true; }

  // The land's slot while that is to be seen, else the menu's button.
  SceneObject* GetTarget(std::string_view townRefID) const;
};
