/*
 * Shows a final message that the player cannot dismiss, and returns to the title screen after its
 * button is pressed.
 */
#include "game/ui/framework/dialogs/Farewell.h"

#include "game/core/SceneTransitions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/MessageWidget.h"

void ShowFarewell(const std::string& textID) {
  WidgetManager::Instance().Show<MessageWidget>([textID](MessageWidget* message) {
    message->SetCallback(
        [textID](MessageWidget* shown) {
          // Without the back key and the close button, Okay is the only way out for the player.
          shown->SetCanBack(false);
          shown->SetShowCloseButton(false);
          shown->ShowBackscreen();
          shown->SetMessageViewOnUpdateView(StringUtil::GetUIString(textID), MessageWidget::Alignment::Center);
          shown->SetButtonTypeOnUpdateView(MessageWidget::ButtonType::Okay);
        },
        [](MessageWidget::Result result) {
          // Cancel, which is reported if the message ends without a click, does not leave the
          // game.
          if (result == MessageWidget::Result::Yes) SceneHelper::BackToFrontendMenu();
        });
  });
}
