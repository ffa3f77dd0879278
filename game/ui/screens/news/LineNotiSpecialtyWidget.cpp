#include "game/ui/screens/news/LineNotiSpecialtyWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<LineNotiSpecialtyWidget, PopupBaseTooltip> declaredLineNotiSpecialtyWidget(
    "LineNotiSpecialtyWidget");

void LineNotiSpecialtyWidget::SetNotiInfo(std::string_view, std::int32_t) {
  engine::Pending("LineNotiSpecialtyWidget.SetNotiInfo");
}
