/*
 * Handles the buttons that steer the edit mode, mainly by changing the state held by UIManager.
 * Two of them are switches: each keeps a flag, and its setter changes just that flag and the icon,
 * while the click handler carries out the effect. The handlers for switching, hiding and placing
 * return early during a tutorial; leaving the mode has no such check.
 */
#include "game/ui/screens/rooms/PlaceModeButtons.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/characters/masters/MasterManager.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorReady.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorSelect.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorSelectEtc.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/rooms/FurnitureManager.h"

static const engine::Declares<FurnitureModeButton, WidgetBase> declaredFurnitureModeButton(
    "FurnitureModeButton", [](auto& type) {
      type.Field("icon", &FurnitureModeButton::icon);
      type.Operation("OnClickButton", &FurnitureModeButton::OnClickButton);
      // Navigating back hides this button and does not switch the mode, unlike a click.
      type.Operation("OnNavigateBack", &FurnitureModeButton::Hide);
    });
static const engine::Declares<FurnitureOnOffButton, WidgetBase> declaredFurnitureOnOffButton(
    "FurnitureOnOffButton", [](auto& type) {
      type.Field("icon", &FurnitureOnOffButton::icon);
      type.Operation("OnClickButton", &FurnitureOnOffButton::OnClickButton);
      type.Operation("OnNavigateBack", &FurnitureOnOffButton::Hide);
    });
static const engine::Declares<FurniturePlaceButton, WidgetBase> declaredFurniturePlaceButton(
    "FurniturePlaceButton", [](auto& type) { type.Operation("OnClickButton", &FurniturePlaceButton::OnClickButton); });
static const engine::Declares<ExitPlaceModeButton, WidgetBase> declaredExitPlaceModeButton(
    "ExitPlaceModeButton", [](auto& type) {
      type.Operation("OnClickButton", &ExitPlaceModeButton::OnClickButton);
      // Navigating back does the same as a click here, so both ways out run the same steps.
      type.Operation("OnNavigateBack", &ExitPlaceModeButton::OnClickButton);
    });
static const engine::Declares<ExitAllRemoveButton, WidgetBase> declaredExitAllRemoveButton("ExitAllRemoveButton",
                                                                                           [](auto&) {});

// Gives nullptr if the present UI state is not a placing state, so callers have to test the
// result.
static std::shared_ptr<UIStatePlaceBase> CurrentPlaceState() {
  return std::dynamic_pointer_cast<UIStatePlaceBase>(UIManager::Instance().GetUIStateBase());
}

// Does not change the UI state, so it can also be used to bring the button into line with a mode
// that was entered elsewhere.
void FurnitureModeButton::SetEtcMode(bool on) {
  etcMode = on;
  icon->spriteName = on ? "HUD_InterfaceButton_26" : "HUD_InterfaceButton_29";
}

void FurnitureModeButton::OnClickButton() {
  UIManager& ui = UIManager::Instance();
  if (ui.IsTutorialMode()) return;
  // The flag is flipped first, so the branches below test the new mode: a click while etcMode is
  // false leads to UIStatePlaceIndoorSelectEtc.
  SetEtcMode(!etcMode);
  // Carried over from the old state, and therefore read before ChangeState replaces it. It is
  // false if no placing state is active.
  bool buttonMode = CurrentPlaceState() && CurrentPlaceState()->GetButtonMode();
  if (etcMode) {
    ui.ChangeState(std::make_shared<UIStatePlaceIndoorSelectEtc>(buttonMode));
  } else {
    ui.ChangeState(std::make_shared<UIStatePlaceIndoorSelect>(nullptr, buttonMode, true));
  }
}

// Leaves the furniture itself alone. OnShow relies on this to reset the button, and OnClickButton
// hides or shows the pieces afterwards.
void FurnitureOnOffButton::SetHideMode(bool on) {
  hideMode = on;
  icon->spriteName = on ? "HUD_InterfaceButton_26" : "HUD_InterfaceButton_27";
}

void FurnitureOnOffButton::OnClickButton() {
  if (UIManager::Instance().IsTutorialMode()) return;
  SetHideMode(!hideMode);
  hideMode ? FurnitureManager::Instance().HideAllFurniture() : FurnitureManager::Instance().ShowAllFurniture();
}

void FurniturePlaceButton::OnClickButton() {
  if (!UIManager::Instance().IsTutorialMode())
    UIManager::Instance().ChangeState(std::make_shared<UIStatePlaceIndoorReady>());
}

void ExitPlaceModeButton::OnClickButton() {
  // The state does its own leaving, which lets one button serve several placing modes. Without a
  // placing state this step is skipped.
  if (auto state = CurrentPlaceState()) state->ExitMode();
  // Comes after ExitMode, so the work positions are worked out from the world as the edit mode
  // left it.
  MasterManager::Instance().UpdateAllMastersWorkPos();
}

void ExitAllRemoveButton::Start() {
  object->At<engine::Label>("Label")->text = StringUtil::GetUIString("BTN_ExitAllRemove");
}
