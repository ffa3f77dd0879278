/*
 * Edits the resolution mode, the screen width and asynchronous loading on copies held by the
 * widget. OnUpdateView() fills the copies and the controls from CurrentSetting, and the toggles
 * change only the copies. OnClickSave() reads the width from its field, then writes all three
 * values to the local player data and to CurrentSetting. Until then both keep their old values.
 */
#include "game/ui/screens/settings/DeveloperSettingWidget.h"

#include "engine/platform/device/Screen.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/design/ParseNumber.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/settings/SettingSupport.h"

#include <fmt/format.h>

namespace CurrentSetting = GameConfig::CurrentSetting;

static const engine::Declares<DeveloperSettingWidget, PopupBaseType1> declaredDeveloperSettingWidget(
    "DeveloperSettingWidget", [](auto& type) {
      type.Operation("OnClickResolutionMode", &DeveloperSettingWidget::OnClickResolutionMode);
      type.Operation("OnClickLoadAsync", &DeveloperSettingWidget::OnClickLoadAsync);
      type.Operation("OnClickSave", &DeveloperSettingWidget::OnClickSave);
      type.Operation("OnClickClose", &DeveloperSettingWidget::OnClickClose);
      type.Operation("OnNavigateBack", &DeveloperSettingWidget::OnNavigateBack);
    });

// The mode in which the width field starts with the stored width. In other modes it starts with
// the present width of the screen.
constexpr int kCustomWidth = 2;

// The children of the grid are named by mode number, so mode 2 is found at
// "Setting/ResMode/Grid/2/Box". The result is null if the grid has no such child, and callers must
// check for that.
engine::Toggle* DeveloperSettingWidget::FindMode(std::string_view index) const {
  engine::SceneObject* found = viewTransform->Find(fmt::format("Setting/ResMode/Grid/{}/Box", index));
  return found ? found->GetComponent<engine::Toggle>() : nullptr;
}

engine::Toggle* DeveloperSettingWidget::LoadAsyncBox() const {
  return viewTransform->At("Setting/LoadAsync/Grid/1/Box")->GetComponent<engine::Toggle>();
}

void DeveloperSettingWidget::Start() { SetupViewTransform(object->Find("View")); }

void DeveloperSettingWidget::OnUpdateView() {
  namespace Screen = engine::Screen;
  engine::SceneObject& view = *viewTransform->Find("Setting");
  view.At<engine::Label>("ResMode/Res")->text = fmt::format("{}x{}", Screen::Width(), Screen::Height());
  screenResMode = CurrentSetting::ScreenResMode;
  if (auto* box = FindMode(std::to_string(screenResMode))) SettingSupport::Tick(*box, true);
  screenWidth = screenResMode == kCustomWidth ? CurrentSetting::ScreenWidth : Screen::Width();
  view.At<engine::InputField>("ResMode/Input")->text = std::to_string(screenWidth);
  loadAsync = CurrentSetting::AsyncLoading;
  SettingSupport::Tick(*LoadAsyncBox(), loadAsync);
}

void DeveloperSettingWidget::OnClickResolutionMode(const std::string& index) {
  engine::Toggle* box = FindMode(index);
  // A toggle that goes off may report its change too. Only a box that is now ticked sets the mode,
  // so the order of the two reports doesn't matter.
  if (IsExpanded() && box && box->Value()) TryParseNumber(index, screenResMode);
}

void DeveloperSettingWidget::OnClickLoadAsync() {
  if (IsExpanded()) loadAsync = LoadAsyncBox()->Value();
}

void DeveloperSettingWidget::OnClickSave() {
  // Parsed before anything is stored, so a text that isn't a number stops the whole save and
  // leaves the popup open.
  if (!TryParseNumber(viewTransform->At<engine::InputField>("Setting/ResMode/Input")->text, screenWidth)) return;
  PlayerLocalData& local = *DataManager::Instance().Local;
  local.Set(PlayerLocalData::Key::Setting_ScreenResolutionMode, screenResMode);
  local.Set(PlayerLocalData::Key::Setting_ScreenWidth, screenWidth);
  local.Set(PlayerLocalData::Key::Setting_AsyncLoading, loadAsync);
  // OnUpdateView() reads these values, so without this step it would show the old settings after a
  // save.
  CurrentSetting::ScreenResMode = screenResMode;
  CurrentSetting::ScreenWidth = screenWidth;
  CurrentSetting::AsyncLoading = loadAsync;
  UIManager::Instance().ChangeToBasicState();
}
