#pragma once

#include "game/ui/framework/dialogs/AnsweringDialog.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

class SystemResult;

enum class SystemMessageType : std::int32_t { Info = 0, Warning = 1, Maintenence = 2, Error = 3 };

// Tells the player about a failure, maintenance or a message from the operators. If the same text comes again, the open
// dialog only counts it. The button can be blocked for some seconds, and the dialog can close by itself.
class SystemMessageWidget final : public AnsweringDialog {
 public:
  static constexpr std::string_view kID = "System Message Widget";

  using Result = DialogResult;
  using MessageType = SystemMessageType;
  enum class ButtonType : std::int32_t { Okay = 0, YesNo = 1 };

  // `updateViewCallack` fills in the dialog by calling the functions whose names end in OnUpdateView. `resultCallback`
  // receives the answer.
  void SetCallback(Core::Action<SystemMessageWidget*> updateViewCallack, Core::Action<Result> resultCallback);
  void SetMessageViewOnUpdateView(MessageType messageType, std::string_view message);
  // The button for yes can be pressed after `activateButtonInSec` seconds.
  void SetButtonTypeOnUpdateView(ButtonType buttonType, float activateButtonInSec);

  // Whether the dialog is open with the same message.
  bool CanAcceptMessage(std::string_view message) const;
  // Call this when the same message has come again.
  void SetRedundantMessage();
  void UpdateMessageCount();

  void OnClickYes();
  void OnClickNo();
  // Opens the customer service's web page.
  void OnClickQAButton();
  void OnNavigateBack();

  void Start() override;
  void OnUpdateView() override;
  void OnUpdateState() override;

  std::string text;
  float activateButtonInSec = 0;  // 0: at once
  float autoCloseInSec = 0;       // 0: never
  bool hideClose = false;         // neither a close button nor the back key closes the dialog
  std::int32_t messageCount = 0;
  float startTime = 0;
  Core::Action<SystemMessageWidget*> updateViewCallack;
  Core::Action<Result> resultCallback;
  std::shared_ptr<SystemResult> systemResult;  // the result that the message is about, or nullptr

 protected:
  Core::Action<Result> Asker() override { return resultCallback; }

 private:
  bool IsPast(float seconds) const;

  engine::Ref<engine::SceneObject> yesT;
};
