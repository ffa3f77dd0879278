/*
 * Each setter of MessageWidget passes its own name to engine::Pending and does nothing else: the
 * parameters are unnamed and no state is kept. SetCallback takes both actions by value, so its own
 * copies end with the call, and it calls neither of them.
 */
#include "game/ui/framework/MessageWidget.h"

#include "engine/platform/Log.h"

void MessageWidget::SetCallback(Core::Action<MessageWidget*>, Core::Action<Result>) {
  engine::Pending("MessageWidget.SetCallback");
}
void MessageWidget::ShowBackscreen(bool) { engine::Pending("MessageWidget.ShowBackscreen"); }
void MessageWidget::SetCanBack(bool) { engine::Pending("MessageWidget.SetCanBack"); }
void MessageWidget::SetShowCloseButton(bool) { engine::Pending("MessageWidget.SetShowCloseButton"); }
void MessageWidget::SetTitleOnUpdateView(std::string_view) { engine::Pending("MessageWidget.SetTitleOnUpdateView"); }
void MessageWidget::SetButtonTypeOnUpdateView(ButtonType) {
  engine::Pending("MessageWidget.SetButtonTypeOnUpdateView");
}
void MessageWidget::SetMessageViewOnUpdateView(std::string_view, Alignment) {
  engine::Pending("MessageWidget.SetMessageViewOnUpdateView");
}
