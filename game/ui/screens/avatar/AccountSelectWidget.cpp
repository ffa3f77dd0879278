/*
 * Runs the choice between the account of the device and an external one. SetAccountData has to
 * come before the view is updated, since it brings the external account and the two callbacks.
 * Choosing the device's account ends the dialog at once through Choose, while the external one
 * leads to a second view that asks for a word.
 */
#include "game/ui/screens/avatar/AccountSelectWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/core/GameManager.h"
#include "game/foundation/Trim.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/shared/Countdown.h"

static const engine::Declares<AccountSelectWidget, PopupBaseType1> declaredAccountSelectWidget(
    "AccountSelectWidget", [](auto& type) {
      type.Field("selectGrid", &AccountSelectWidget::selectGrid);
      type.Field("selectedView", &AccountSelectWidget::selectedView);
      type.Field("inputCode", &AccountSelectWidget::inputCode);
      type.Operation("OnClickAccount", &AccountSelectWidget::OnClickAccount);
      type.Operation("OnSubmit", &AccountSelectWidget::OnSubmit);
      type.Operation("OnClickOK", &AccountSelectWidget::OnClickOK);
      type.Operation("OnClickCancel", &AccountSelectWidget::OnClickCancel);
      type.Operation("OnClickClose", &AccountSelectWidget::OnClickClose);
      type.Operation("OnNavigateBack", &AccountSelectWidget::OnNavigateBack);
    });

static void ShowAccount(engine::SceneObject& entry, const AccountInfo& account) {
  entry.At<engine::Label>("Info/Nickname")->text = account.Nickname;
  entry.At<engine::Label>("Info/Star/Label")->text = std::to_string(account.Level);
}

static std::string LastLoginOf(const AccountInfo& account) {
  // A time below 1 counts as unknown. The time is in milliseconds: 1700000000000 becomes
  // 1700000000 seconds.
  if (account.LastAccessTime < 1) return "-";
  auto then = engine::DateTime::FromUnixSeconds(account.LastAccessTime / 1000);
  return StringUtil::GetPastTimeSpanString(engine::Clock::UtcNow(), then);
}

void AccountSelectWidget::Start() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  SetupViewTransform(object->At("Child"));
}

void AccountSelectWidget::SetAccountData(const AccountInfo& external, bool baseExternal, Core::Action<> selectCurrent,
                                         Core::Action<> selectExternal) {
  externalAccountInfo = external;
  isBaseExternal = baseExternal;
  onSelectCurrent = std::move(selectCurrent);
  onSelectExternal = std::move(selectExternal);
}

void AccountSelectWidget::SwitchTo(ViewTypes view) {
  // currentViewType is changed only here, together with the visible objects, because
  // OnNavigateBack relies on it to know which view is open.
  currentViewType = view;
  viewTransform->At("Select")->SetActive(view == ViewTypes::Select);
  viewTransform->At("Confirm")->SetActive(view == ViewTypes::Confirm);
  viewTransform->At("Buttons")->SetActive(view == ViewTypes::Confirm);
}

void AccountSelectWidget::ShowSelectView() {
  SwitchTo(ViewTypes::Select);
  // If there is no account on the device, its entry is left as it is.
  if (GameManager::Account) ShowAccount(*selectGrid->At("Device"), *GameManager::Account);
  ShowAccount(*selectGrid->At("External"), externalAccountInfo);
  // Showing the view again replaces the earlier subscription in age_. The lambda has its own copy
  // of the account, so it does not reach into the widget.
  age_ = ShowAge(selectGrid->At<engine::Label>("External/Info/LoginTime"),
                 [account = externalAccountInfo] { return LastLoginOf(account); });
}

void AccountSelectWidget::ShowConfirmView() {
  SwitchTo(ViewTypes::Confirm);
  ShowAccount(*selectedView, externalAccountInfo);
}

void AccountSelectWidget::Choose(Core::Action<> chosen) {
  // The callback may destroy the widget. It is therefore passed by value, which keeps it alive
  // while it runs, and the Ref tells afterwards whether there is still a widget to shrink. An
  // empty callback only closes the view.
  engine::Ref<AccountSelectWidget> self(this);
  if (chosen) chosen();
  if (self) Shrink();
}

void AccountSelectWidget::OnClickAccount(engine::SceneObject* entry) {
  if (entry->Name() == "Device") return Choose(onSelectCurrent);
  if (entry->Name() == "External") ShowConfirmView();
}

// Only copies the typed text to the label; the word is checked in OnClickOK.
void AccountSelectWidget::OnSubmit() { inputCode->object->At<engine::Label>("Value")->text = inputCode->text; }

void AccountSelectWidget::OnClickOK() {
  // Spaces around the typed word don't matter, but the rest has to match the localized word
  // exactly, including its case. After a wrong word the view stays open for another try.
  if (Trim(inputCode->text) == StringUtil::GetAppUIString("AccountConfirm_Password")) return Choose(onSelectExternal);
  WidgetManager::Instance().AlertWithString(AlertMessageType::Prohibition,
                                            StringUtil::GetAppUIString("AccountConfirm_Alert_IncorrectPassword"));
}

void AccountSelectWidget::OnNavigateBack() {
  // Going back from the second view returns to the choice. Going back from the choice itself
  // counts as keeping the device's account and runs its callback.
  currentViewType == ViewTypes::Confirm ? ShowSelectView() : Choose(onSelectCurrent);
}
