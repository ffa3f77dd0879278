#include "game/ui/framework/WidgetPosition.h"

#include "engine/scene/Declare.h"

static const engine::Declares<WidgetPosition> declaredWidgetPosition("WidgetPosition", [](auto& type) {
  type.Field("panel", &WidgetPosition::panel,
             {{"Forefront", PanelType::Forefront},
              {"Front", PanelType::Front},
              {"Back", PanelType::Back},
              {"Surface", PanelType::Surface},
              {"Undefined", PanelType::Undefined}});
  type.Field("anchor", &WidgetPosition::anchor,
             {{"TopLeft", WidgetAnchor::TopLeft},
              {"Top", WidgetAnchor::Top},
              {"TopRight", WidgetAnchor::TopRight},
              {"Left", WidgetAnchor::Left},
              {"Center", WidgetAnchor::Center},
              {"Right", WidgetAnchor::Right},
              {"BottomLeft", WidgetAnchor::BottomLeft},
              {"Bottom", WidgetAnchor::Bottom},
              {"BottomRight", WidgetAnchor::BottomRight},
              {"None", WidgetAnchor::None}});
  type.Field("offset", &WidgetPosition::offset);
});
