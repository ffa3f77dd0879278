#include "game/ui/screens/news/LineNotiPosyWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<LineNotiPosyWidget, PopupBaseTooltip> declaredLineNotiPosyWidget("LineNotiPosyWidget");

void LineNotiPosyWidget::SetPosyInfo(std::string_view, std::string_view, std::int32_t, std::int32_t newCount) {
  count = newCount;
  engine::Pending("LineNotiPosyWidget.SetPosyInfo");
}
