/*
 * Connects the buttons of a message to actions that callers can exchange. Start gives each button
 * that exists a click method, and these methods all end in Click, which closes the dialog and
 * looks up the action in `_functions`. The actions stay there after a click, until they are
 * replaced or cleared.
 */
#include "game/ui/framework/dialogs/CheckMessageWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "game/foundation/Debug.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"

#include <utility>

static const engine::DeclaresRecord<WidgetEquipButton> buttons("WidgetEquipButton", [](auto& type) {
  type.Field("_close", &WidgetEquipButton::_close);
  type.Field("_yes", &WidgetEquipButton::_yes);
  type.Field("_no", &WidgetEquipButton::_no);
  type.Field("_ok", &WidgetEquipButton::_ok);
  type.Field("_cancel", &WidgetEquipButton::_cancel);
  type.Field("flags", &WidgetEquipButton::flags);
});

static const engine::Declares<CheckMessageWidget, PopupBaseType1> declaredCheckMessageWidget(
    "CheckMessageWidget", [](auto& type) {
      type.Field("_message", &CheckMessageWidget::_message);
      type.Field("viewChild", &CheckMessageWidget::viewChild);
      type.Field("_equipButtons", &CheckMessageWidget::_equipButtons);
      type.Operation("OnClickButton_Cancel", &CheckMessageWidget::OnClickButton_Cancel);
    });

void CheckMessageWidget::Start() {
  SetupViewTransform(viewChild.Get());
  _equipButtons.Add(WidgetButtonStatus::Cancel);
  _equipButtons.Init();
  _equipButtons.Update_ButtonActive();
  std::pair<engine::Button*, void (CheckMessageWidget::*)()> clicks[] = {
      {_equipButtons.Close(), &CheckMessageWidget::OnClickButton_Close},
      {_equipButtons.Yes(), &CheckMessageWidget::OnClickButton_Yes},
      {_equipButtons.No(), &CheckMessageWidget::OnClickButton_No},
      {_equipButtons.Ok(), &CheckMessageWidget::OnClickButton_Ok},
      {_equipButtons.Cancel(), &CheckMessageWidget::OnClickButton_Cancel}};
  for (auto [button, click] : clicks) {
    // A button may be null, and then it is skipped. The method pointer is copied into the handler,
    // because the handler outlives the loop.
    if (button) button->onClick.Add([this, click = click] { (this->*click)(); });
  }
}

void CheckMessageWidget::SetMessage(std::string_view text) { _message->text = std::string(text); }

void CheckMessageWidget::SetUIStringMessage(std::string_view stringID) {
  SetMessage(StringUtil::GetUIString(stringID));
}

void CheckMessageWidget::SetClickButtonExcuteFunction(WidgetButtonStatus status, Core::Action<> action) {
  // An empty action is stored too. Click then does nothing more after closing, and logs nothing.
  _functions[status] = std::move(action);
}

void CheckMessageWidget::Close() {
  // The backscreen is released here, separately from the dialog itself, so code that closes this
  // dialog should call Close rather than only Hide.
  WidgetManager::Instance().HideBackscreen(GetComponent<engine::Panel>());
  Hide();
}

void CheckMessageWidget::Click(WidgetButtonStatus status) {
  // Closes first, so that an action which shows this dialog again is not undone by the closing.
  Close();
  auto found = _functions.find(status);
  if (found == _functions.end()) {
    DCon::Log("Nothing is to be done for the button {}", static_cast<int>(status));
  } else if (Core::Action<> action = found->second) {
    // This is a copy, so the action may replace or clear its own entry in `_functions` while it
    // runs.
    action();
  }
}
