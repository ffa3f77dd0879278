/*
 * Registers the falling-star line under its class name as a kind of PopupBaseTooltip, and names no
 * operations for it.
 */
#include "game/ui/screens/social/LineNotiDropStarWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<LineNotiDropStarWidget, PopupBaseTooltip> declaredLineNotiDropStarWidget(
    "LineNotiDropStarWidget");

void LineNotiDropStarWidget::SetDropStarInfo(std::shared_ptr<Kivra::DropStarInfo>) {
  engine::Pending("LineNotiDropStarWidget.SetDropStarInfo");
}
