/*
 * Declares a message dialog whose buttons are told apart by WidgetButtonStatus. The public click
 * methods differ only in the status that they pass on to Click.
 */
#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/dialogs/WidgetEquipButton.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <map>
#include <string_view>

namespace engine {
class Label;
}

// Shows a message. Each button closes it and runs the action that was set for this button.
class CheckMessageWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Check Message Widget";

  void SetMessage(std::string_view text);
  void SetUIStringMessage(std::string_view stringID);
  // Replaces the action of this button.
  void SetClickButtonExcuteFunction(WidgetButtonStatus status, Core::Action<> action);
  // Call this before the dialog is used for another purpose. Otherwise a button without a new
  // action still runs its old one.
  void ClearClickButtonFunctions() { _functions.clear(); }
  void Close();

  void OnClickButton_Close() { Click(WidgetButtonStatus::Close); }
  void OnClickButton_Yes() { Click(WidgetButtonStatus::Yes); }
  void OnClickButton_No() { Click(WidgetButtonStatus::No); }
  void OnClickButton_Ok() { Click(WidgetButtonStatus::OK); }
  void OnClickButton_Cancel() { Click(WidgetButtonStatus::Cancel); }

  void Start() override;

  engine::Ref<engine::Label> _message;
  engine::Ref<engine::SceneObject> viewChild;
  WidgetEquipButton _equipButtons;

 private:
  void Click(WidgetButtonStatus status);

  // Holds at most one action for each button. A button without an entry still closes the dialog.
  std::map<WidgetButtonStatus, Core::Action<>> _functions;
};
