#include "game/ui/screens/news/AnnouncementDetailWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<AnnouncementDetailWidget, PopupBaseType1> declaredAnnouncementDetailWidget(
    "AnnouncementDetailWidget");

void AnnouncementDetailWidget::ShowTips() { engine::Pending("AnnouncementDetailWidget.ShowTips"); }
