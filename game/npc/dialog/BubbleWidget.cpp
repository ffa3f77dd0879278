#include "game/npc/dialog/BubbleWidget.h"

#include "engine/scene/Declare.h"

static const engine::Declares<BubbleWidget, WidgetBase> declaredBubbleWidget("BubbleWidget");
