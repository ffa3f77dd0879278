#include "game/ui/screens/hud/parts/MainHUDMultiTownMenu.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/town/WorldSceneData.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "schema/design/Level.h"

static const engine::Declares<MainHUDMultiTownMenu, MainHUDSlotMenu> declaredMainHUDMultiTownMenu(
    "MainHUDMultiTownMenu");

static void SetLocalX(engine::SceneObject* object, float x) {
  object->SetLocalPosition({x, object->LocalPosition().y, object->LocalPosition().z});
}

// Removes the slot with the plus, because this menu does not offer new lands.
void MainHUDMultiTownMenu::Start() {
  if (SceneObject* plus = subMenu->Find("Plus")) plus->DestroyNow();
}

void MainHUDMultiTownMenu::UpdateView(bool lbActive) {
  Hide();
  DataManager& data = DataManager::Instance();
  // In buildings other than the house there is no button for decorations, so this menu has its place there. At present
  // the menu is hidden indoors.
  bool isCornerFree =
      data.IsInMyTown() && !data.IsOutdoor() && data.GetWorldScene().InteriorID.idType != IdentifierType::HouseInterior;
  SetLocalX(menu.Get(), isCornerFree ? 76 : 250);
  SetLocalX(subMenu.Get(), isCornerFree ? 170 : 400);
  UpdateViewInPosition();
  if (lbActive && subMenuToggle) ShowMenu(true);
}

void MainHUDMultiTownMenu::UpdateViewInPosition() {
  UpdateSlotActivation();
  LayOutSlots();
}

void MainHUDMultiTownMenu::UpdateSlotActivation() {
  DataManager& data = DataManager::Instance();
  menu->SetActive(data.IsOutdoor() && HUDSupport::IsPermitted(Kivra::Blueprint::PermitActionType::Master) &&
                  !data.IsInAllianceTown());
}

void MainHUDMultiTownMenu::ShowMenu(bool active) {
  active ? RaiseSlots(Order::FirstToLast) : LowerSlots(Order::LastToFirst);
}

engine::SceneObject* MainHUDMultiTownMenu::GetTarget(std::string_view townRefID) const {
  SceneObject* slot = IsActive() && !townRefID.empty() ? subMenu->Find(townRefID) : nullptr;
  return slot && slot->IsActiveSelf() ? slot : menu.Get();
}
