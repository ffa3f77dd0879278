/*
 * Turns simple questions and notices into settings and callbacks of the shared MessageWidget.
 * YesOrNo and Okay go through Ask, while Tell uses the widget manager's one-button popup and then
 * sets its result callback.
 */
#include "game/ui/framework/dialogs/AskPlayer.h"

#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/MessageWidget.h"

namespace AskPlayer {

static void Ask(const std::string& title, const std::string& text, MessageWidget::ButtonType buttons,
                const Core::Action<>& onYes, const Core::Action<>& onNo) {
  // The outer function borrows the parameters by reference, so it has to run before Ask returns.
  // The two inner ones copy them, because they are used when the message opens and when it is
  // answered.
  WidgetManager::Instance().Show<MessageWidget>([&](MessageWidget* message) {
    message->ShowBackscreen();
    message->SetCallback(
        [=](MessageWidget* shown) {
          if (!title.empty()) shown->SetTitleOnUpdateView(title);
          shown->SetMessageViewOnUpdateView(text, MessageWidget::Alignment::Center);
          shown->SetButtonTypeOnUpdateView(buttons);
        },
        [=](MessageWidget::Result result) {
          // Every result except Yes, so also Cancel, counts as no.
          if (const auto& answer = result == MessageWidget::Result::Yes ? onYes : onNo) answer();
        });
  });
}

void YesOrNo(std::string question, Core::Action<> onYes, Core::Action<> onNo, std::string title) {
  Ask(title, question, MessageWidget::ButtonType::YesNo, onYes, onNo);
}

void Okay(std::string message, Core::Action<> onOkay, std::string title) {
  Ask(title, message, MessageWidget::ButtonType::Okay, onOkay, {});
}

void Tell(const std::string& message, const Core::Action<>& next) {
  constexpr int kButtonTextSize = 30;
  WidgetManager& widgets = WidgetManager::Instance();
  widgets.ShowOneButtonMessagePopup(message, {}, "OK", kButtonTextSize, false, {});
  // The answer is ignored, so Cancel continues as well. `next` is called without a test, so it
  // must not be empty.
  if (auto* shown = widgets.Get<MessageWidget>()) shown->resultCallback = [next](auto) { next(); };
}

}  // namespace AskPlayer
