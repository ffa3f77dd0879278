#pragma once

#include "game/ui/framework/dialogs/AnsweringDialog.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

class SystemResult;

enum class SystemMessageType : std::int32_t { Info = 0, Warning = 1, Maintenence = 2, Error = 3 };

// Tells the player what has happened to the game: a failure, maintenance, a word of the operators. The same text again
// is only counted. The button may have to wait, and the message may close by itself.
class SystemMessageWidget final : public AnsweringDialog {
 public:
  static constexpr std::string_view kID = "System Message Widget";

  using Result = DialogResult;
  using MessageType = SystemMessageType;
  enum class ButtonType : std::int32_t { Okay = 0, YesNo = 1 };

  // The first one fills in what is shown, with the operations that say so in their names; the second one hears the
  // answer.
  void SetCallback(Core::Action<SystemMessageWidget*> updateViewCallack, Core::Action<Result> resultCallback);
  void SetMessageViewOnUpdateView(MessageType messageType, std::string_view message);
  // The button for yes can be pressed after so many seconds.
  void SetButtonTypeOnUpdateView(ButtonType buttonType, float activateButtonInSec);

  // Whether it shows this very message.
  bool CanAcceptMessage(std::string_view message) const;
  // The message has come once more.
  void SetRedundantMessage();
  void UpdateMessageCount();

  void OnClickYes();
  void OnClickNo();
  // Leads to the people who help.
  void OnClickQAButton();
  void OnNavigateBack();

  void Start() override;
  void OnUpdateView() override;
  void OnUpdateState() override;

  std::string text;
  float activateButtonInSec = 0;  // 0 when the button does not wait
  float autoCloseInSec = 0;       // 0 for never
  bool hideClose = false;         // the player has to answer
  std::int32_t messageCount = 0;
  float startTime = 0;
  Core::Action<SystemMessageWidget*> updateViewCallack;
  Core::Action<Result> resultCallback;
  std::shared_ptr<SystemResult> systemResult;  // what it tells of, if it is one

 protected:
  Core::Action<Result> Asker() override { return resultCallback; }

 private:
  bool IsPast(float seconds) const;

  engine::Ref<engine::SceneObject> yesT;
};
