/*
 * Makes the widget known to the engine under its class name, with PopupBaseTooltip as its base and
 * without operations.
 */
#include "game/ui/screens/social/LineNotiChatWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<LineNotiChatWidget, PopupBaseTooltip> declaredLineNotiChatWidget("LineNotiChatWidget");

void LineNotiChatWidget::SetChatInfo(std::string_view, std::string_view) {
  engine::Pending("LineNotiChatWidget.SetChatInfo");
}
