/*
 * Opens the popup for mail with several rewards; the callback holds its own shared pointer, so the
 * mail stays alive until the popup has taken it over.
 */
#include "game/ui/screens/post/MailBoxMultiWidget.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/WidgetManager.h"

static const engine::Declares<MailBoxMultiWidget, MailRewardsWidget> declaredMailBoxMultiWidget("MailBoxMultiWidget",
                                                                                                [](auto&) {});

void MailBoxMultiWidget::Open(std::shared_ptr<MailSlotData> mail) {
  WidgetManager::Instance().Show<MailBoxMultiWidget>([=](MailBoxMultiWidget* popup) { popup->mailData = mail; });
}
