/*
 * Shows a message with one or two buttons, counts repeats and runs two timers. OnUpdateView()
 * restarts the count and the clock, then lets the caller's callback fill in text and buttons. From
 * then on OnUpdateState() compares the clock with startTime to end the button's wait and to close
 * the dialog. For a repeated message, CanAcceptMessage() tells whether SetRedundantMessage() may
 * raise the counter.
 */
#include "game/ui/framework/dialogs/SystemMessageWidget.h"

#include "engine/platform/device/Window.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/core/config/GameConfig.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TWaitSprite.h"

#include <utility>

static const engine::Declares<SystemMessageWidget, AnsweringDialog> declaredSystemMessageWidget(
    "SystemMessageWidget", [](auto& type) {
      type.Operation("OnClickYes", &SystemMessageWidget::OnClickYes);
      type.Operation("OnClickNo", &SystemMessageWidget::OnClickNo);
      type.Operation("OnClickQAButton", &SystemMessageWidget::OnClickQAButton);
      type.Operation("OnNavigateBack", &SystemMessageWidget::OnNavigateBack);
    });

void SystemMessageWidget::SetCallback(Core::Action<SystemMessageWidget*> newUpdateViewCallback,
                                      Core::Action<Result> newResultCallback) {
  updateViewCallack = std::move(newUpdateViewCallback);
  resultCallback = std::move(newResultCallback);
}

void SystemMessageWidget::Start() { SetupViewTransform(object->Find("Child")); }

void SystemMessageWidget::OnUpdateView() {
  AnsweringDialog::OnUpdateView();
  // Set before the callback runs, because SetMessageViewOnUpdateView() displays the count at once.
  messageCount = 1;
  startTime = static_cast<float>(engine::Clock::Time());
  // The copy keeps the function alive if it calls SetCallback() while it runs.
  if (auto fillIn = updateViewCallack) fillIn(this);
}

void SystemMessageWidget::SetMessageViewOnUpdateView(MessageType, std::string_view message) {
  text = message;
  viewTransform->At<engine::Label>("Message")->text = text;
  // hideClose is read here, so the callback has to set it before the message.
  viewTransform->At("Close")->SetActive(!hideClose);
  UpdateMessageCount();
}

void SystemMessageWidget::SetButtonTypeOnUpdateView(ButtonType buttonType, float delay) {
  // Cleared first, so that a type outside the enum leaves OnUpdateState() no button from an
  // earlier opening.
  yesT = nullptr;
  activateButtonInSec = delay;
  if (buttonType != ButtonType::Okay && buttonType != ButtonType::YesNo) return;
  viewTransform->At("B1")->SetActive(buttonType == ButtonType::Okay);
  viewTransform->At("B2")->SetActive(buttonType == ButtonType::YesNo);
  yesT = viewTransform->Find(buttonType == ButtonType::Okay ? "B1/Yes" : "B2/Yes");
  if (!yesT) return;
  if (delay > 0) {
    if (auto* wait = yesT->GetComponentInChildren<TWaitSprite>()) wait->Play();
  } else if (auto* enabler = yesT->GetComponent<TButtonEnabler>()) {
    enabler->enableButton = true;
  }
}

// Zero or less means that the timer is off. With a startTime of 100, a timer of 5 is past from 105
// on.
bool SystemMessageWidget::IsPast(float seconds) const {
  return seconds > 0 && engine::Clock::Time() >= startTime + seconds;
}

void SystemMessageWidget::OnUpdateState() {
  if (IsPast(activateButtonInSec)) {
    activateButtonInSec = 0;
    if (auto* wait = yesT ? yesT->GetComponentInChildren<TWaitSprite>() : nullptr) wait->Stop();
  }
  if (IsPast(autoCloseInSec)) {
    // Switched off first, so that later updates don't call Hide() again.
    autoCloseInSec = 0;
    Hide();
  }
}

// A repeat during the opening animation is accepted too. In other states, such as closing, the
// message is refused even if the text is equal.
bool SystemMessageWidget::CanAcceptMessage(std::string_view message) const {
  bool isOpen = currentState == WidgetState::Expanded || currentState == WidgetState::ExpandProgress;
  return isOpen && text == message;
}

void SystemMessageWidget::SetRedundantMessage() {
  messageCount++;
  UpdateMessageCount();
}

void SystemMessageWidget::UpdateMessageCount() {
  engine::SceneObject* count = viewTransform->Find("Count");
  count->SetActive(messageCount != 1);
  count->GetComponentInChildren<engine::Label>(true)->text = "#" + std::to_string(messageCount);
}

void SystemMessageWidget::OnClickYes() {
  // Clicks have no effect while the dialog is still opening.
  if (currentState == WidgetState::Expanded) AnswerAndHide(Result::Yes);
}

void SystemMessageWidget::OnClickNo() {
  if (currentState == WidgetState::Expanded) AnswerAndHide(Result::No);
}

void SystemMessageWidget::OnClickQAButton() {
  if (currentState == WidgetState::Expanded) engine::Window::OpenPage(GameConfig::GetCustomerServiceUrl());
}

void SystemMessageWidget::OnNavigateBack() {
  if (!hideClose) Hide();
}
