#include "game/ui/screens/settings/DeveloperSettingWidget.h"

#include "engine/platform/Screen.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/ui/framework/UIManager.h"

#include <fmt/format.h>

#include <charconv>

namespace CurrentSetting = GameConfig::CurrentSetting;

static const engine::Declares<DeveloperSettingWidget, PopupBaseType1> declaredDeveloperSettingWidget(
    "DeveloperSettingWidget", [](auto& type) {
      type.Operation("OnClickResolutionMode", &DeveloperSettingWidget::OnClickResolutionMode);
      type.Operation("OnClickLoadAsync", &DeveloperSettingWidget::OnClickLoadAsync);
      type.Operation("OnClickSave", &DeveloperSettingWidget::OnClickSave);
      type.Operation("OnClickClose", &DeveloperSettingWidget::OnClickClose);
      type.Operation("OnNavigateBack", &DeveloperSettingWidget::OnNavigateBack);
    });

constexpr int kCustomWidth = 2;

// Nothing when the text is no whole number, or more than one.
static std::optional<int> ReadNumber(std::string_view text) {
  int number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// The toggle may not have started yet.
static void Check(engine::Toggle& box, bool value) {
  box.startsActive = value;
  box.Set(value, false);
}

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
  if (auto* box = FindMode(std::to_string(screenResMode))) Check(*box, true);
  screenWidth = screenResMode == kCustomWidth ? CurrentSetting::ScreenWidth : Screen::Width();
  view.At<engine::InputField>("ResMode/Input")->text = std::to_string(screenWidth);
  loadAsync = CurrentSetting::AsyncLoading;
  Check(*LoadAsyncBox(), loadAsync);
}

void DeveloperSettingWidget::OnClickResolutionMode(const std::string& index) {
  auto mode = ReadNumber(index);
  engine::Toggle* box = mode ? FindMode(index) : nullptr;
  if (IsExpanded() && box && box->Value()) screenResMode = *mode;
}

void DeveloperSettingWidget::OnClickLoadAsync() {
  if (IsExpanded()) loadAsync = LoadAsyncBox()->Value();
}

void DeveloperSettingWidget::OnClickSave() {
  auto width = ReadNumber(viewTransform->At<engine::InputField>("Setting/ResMode/Input")->text);
  if (!width) return;
  screenWidth = *width;
  PlayerLocalData& local = *DataManager::Instance().Local;
  local.Set(PlayerLocalData::Key::Setting_ScreenResolutionMode, screenResMode);
  local.Set(PlayerLocalData::Key::Setting_ScreenWidth, screenWidth);
  local.Set(PlayerLocalData::Key::Setting_AsyncLoading, loadAsync);
  CurrentSetting::ScreenResMode = screenResMode;
  CurrentSetting::ScreenWidth = screenWidth;
  CurrentSetting::AsyncLoading = loadAsync;
  UIManager::Instance().ChangeToBasicState();
}

void DeveloperSettingWidget::OnClickClose() {
  if (IsExpanded()) UIManager::Instance().ChangeToBasicState();
}
