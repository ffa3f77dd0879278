/*
 * Both kinds of question go through Ask, which fills a message widget and waits for its result.
 * They differ only in the buttons.
 */
#include "game/ui/screens/shared/AskPlayer.h"

#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/MessageWidget.h"

namespace AskPlayer {

static void Ask(const std::string& text, MessageWidget::ButtonType buttons, const Core::Action<>& agreed) {
  WidgetManager::Instance().Show<MessageWidget>("Message Widget", [&](MessageWidget* message) {
    message->ShowBackscreen();
    // These inner functions copy the text and the action, so they stay valid after Ask has
    // returned.
    message->SetCallback(
        [=](MessageWidget* shown) {
          shown->SetMessageViewOnUpdateView(text, MessageWidget::Alignment::Center);
          shown->SetButtonTypeOnUpdateView(buttons);
        },
        [=](MessageWidget::Result result) {
          // Any result other than Yes is dropped without telling the caller.
          if (result == MessageWidget::Result::Yes) agreed();
        });
  });
}

void YesOrNo(std::string question, Core::Action<> onYes) { Ask(question, MessageWidget::ButtonType::YesNo, onYes); }
void Okay(std::string message, Core::Action<> onOkay) { Ask(message, MessageWidget::ButtonType::Okay, onOkay); }

}  // namespace AskPlayer
