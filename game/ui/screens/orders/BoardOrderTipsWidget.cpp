/*
 * Leaves it to the base class when the mark is seen, but hides it while the board's screen is
 * open.
 */
#include "game/ui/screens/orders/BoardOrderTipsWidget.h"

#include "engine/scene/Declare.h"
#include "game/ui/screens/orders/BoardOrderWidget.h"

static const engine::Declares<BoardOrderTipsWidget, TipsMarker> declaredOrderTips("BoardOrderTipsWidget");

bool BoardOrderTipsWidget::IsSeen() const { return WorldMarker::IsSeen() && !IsViewOpen(BoardOrderWidget::kID); }
