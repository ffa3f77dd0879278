#include "engine/widgets/scroll/DragScrollView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "engine/widgets/touch/InterfaceInput.h"

#include <cmath>
#include <utility>

namespace engine {

static const Declares<DragScrollView> declaredDragScrollView("DragScrollView", [](auto& type) {
  type.Field("scrollView", &DragScrollView::scrollView);
  type.Operation("OnPress", &DragScrollView::OnPress);
  type.Operation("OnDrag", &DragScrollView::OnDrag);
  type.Operation("OnScroll", &DragScrollView::OnScroll);
});

static ScrollView* Above(const ScrollView& view) {
  SceneObject* above = view.object->Parent();
  return above ? above->GetComponentInParent<ScrollView>(true) : nullptr;
}

// Returns the nearest scroll view that moves in the direction of the drag. If there is none, returns another one,
// because a slanting drag can still move that.
static ScrollView* FindMover(ScrollView* first, bool isAcross) {
  ScrollView* other = nullptr;
  for (ScrollView* view = first; view; view = Above(*view)) {
    if (view->disableDragIfFits && !view->IsContentLonger()) continue;
    if (isAcross ? view->CanMoveHorizontally() : view->CanMoveVertically()) return view;
    if (!other) other = view;
  }
  return other ? other : first;
}

ScrollView* DragScrollView::FindScrollView() const {
  return scrollView ? scrollView.Get() : GetComponentInParent<ScrollView>(true);
}

void DragScrollView::OnPress(bool isPressed) {
  Hold(isPressed && IsActiveAndEnabled() ? FindScrollView() : nullptr);
  // Stops this scroll view and those around it. A row that scrolls sideways may lie in a list that is still gliding.
  for (ScrollView* view = held_.Get(); view; view = Above(*view)) view->currentMomentum = {};
}

// The finger may still be down, but no longer moves the list.
void DragScrollView::OnDisable() { Hold(nullptr); }

void DragScrollView::OnDrag(Vector2 /*pixels*/) {
  const InterfaceTouch* touch = InterfaceInput::Current();
  if (!held_ || !touch) return;
  if (!held_->IsDragging()) Hold(FindMover(held_.Get(), std::abs(touch->total.x) > std::abs(touch->total.y)));
  held_->Drag();
}

void DragScrollView::Hold(ScrollView* view) {
  if (view == held_.Get()) return;
  if (Ref<ScrollView> before = std::exchange(held_, view)) before->Press(false);
  if (held_) held_->Press(true);
}

void DragScrollView::OnScroll(float steps) {
  ScrollView* view = IsActiveAndEnabled() ? FindMover(FindScrollView(), false) : nullptr;
  if (view) view->Scroll(steps);
}

}  // namespace engine
