/*
 * Extends the engine's scroll view for lists that reuse their cells. While the player drags a list
 * that can move horizontally, it notes the side on which the content has been pulled beyond its
 * end; disabling the spring clears that side.
 */
#include "game/ui/framework/lists/UIReuseScrollView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scroll/SpringPanel.h"

static const engine::Declares<UIReuseScrollView, engine::ScrollView> declaredUIReuseScrollView("UIReuseScrollView");

bool UIReuseScrollView::IsInSpringMovement() const {
  auto* spring = GetComponent<engine::SpringPanel>();
  return spring && spring->IsEnabled();
}

void UIReuseScrollView::DisableSpring() {
  ScrollView::DisableSpring();
  mSpringDirection = ESPRING_DIRECTION::None;
}

void UIReuseScrollView::StopScroll() {
  shouldMove_ = false;
  DisableSpring();
}

void UIReuseScrollView::Drag() {
  ScrollView::Drag();
  const engine::Panel* panel = GetPanel();
  if (!IsDragging() || !restrictWithinPanel || !panel || !panel->clips) return;
  if (dragEffect == DragEffect::MomentumAndSpring && CanMoveHorizontally()) CheckSpringDirection(*panel);
}

void UIReuseScrollView::CheckSpringDirection(const engine::Panel& panel) {
  float back = panel.ConstrainOffset(mBounds.Min().XY(), mBounds.Max().XY()).x;
  // Within one unit the list counts as in place. Beyond it the first side is kept: offsets of -30,
  // then -5 stay Left, and 0.5 resets to None.
  if (std::abs(back) <= 1) {
    mSpringDirection = ESPRING_DIRECTION::None;
  } else if (mSpringDirection == ESPRING_DIRECTION::None) {
    mSpringDirection = back < 0 ? ESPRING_DIRECTION::Left : ESPRING_DIRECTION::Right;
  }
}
