#include "game/ui/screens/news/LineSpecialNotiChatWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<LineSpecialNotiChatWidget, PopupBaseTooltip> declaredLineSpecialNotiChatWidget(
    "LineSpecialNotiChatWidget");

void LineSpecialNotiChatWidget::SetChatInfo(std::int64_t, std::string_view, std::string_view) {
  engine::Pending("LineSpecialNotiChatWidget.SetChatInfo");
}
