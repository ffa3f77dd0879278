#include "game/ui/screens/people/MySocialInfoWidget.h"

#include "engine/scene/Declare.h"

static const engine::Declares<MySocialInfoWidget, PopupBaseType1> declaredMySocialInfoWidget(
    "MySocialInfoWidget", [](auto& type) { type.Field("ZhuangBeiRoot", &MySocialInfoWidget::ZhuangBeiRoot); });
