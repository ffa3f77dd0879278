/*
 * Registers WidgetPosition and the names of its two enums with the scene system, so that a
 * template can state panel, anchor and offset.
 */
#include "game/ui/framework/WidgetPosition.h"

#include "engine/scene/Declare.h"

ENUM_NAMES(PanelType, Forefront, Front, Back, Surface, Undefined)
ENUM_NAMES(WidgetAnchor, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight, None)

static const engine::Declares<WidgetPosition> declaredWidgetPosition("WidgetPosition", [](auto& type) {
  type.Field("panel", &WidgetPosition::panel);
  type.Field("anchor", &WidgetPosition::anchor);
  type.Field("offset", &WidgetPosition::offset);
});
