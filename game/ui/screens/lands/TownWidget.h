#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <memory>

// Lists the home land and the other lands that are worked, and lets the player travel to them.
class TownWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "TownWidget";

  void ActivateTab(int tab);
  void OnClickTab(engine::SceneObject* tab);
  void UpdateMultiTownSlots();
  // Shows a town that has just been added, in a view that covers the list.
  void ShowTownAddedView(const std::shared_ptr<Kivra::Blueprint::Town>& town);
  void HideTownAddedView();
  void OnClickTownSetting();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnSetupView() override;

 private:
  int activeTab = 1;
};
