#include "engine/widgets/scroll/DragScrollView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/scroll/ScrollView.h"

#include <utility>

namespace engine {

static const Declares<DragScrollView> declaredDragScrollView("DragScrollView", [](auto& type) {
  type.Field("scrollView", &DragScrollView::scrollView);
  type.Operation("OnPress", &DragScrollView::OnPress);
  type.Operation("OnDrag", &DragScrollView::OnDrag);
  type.Operation("OnScroll", &DragScrollView::OnScroll);
});

ScrollView* DragScrollView::FindScrollView() const {
  return scrollView ? scrollView.Get() : GetComponentInParent<ScrollView>(true);
}

void DragScrollView::OnPress(bool isPressed) {
  if (Ref<ScrollView> before = std::exchange(pressed_, nullptr)) before->Press(false);
  if (!isPressed || !IsActiveAndEnabled()) return;
  pressed_ = FindScrollView();
  if (pressed_) pressed_->Press(true);
}

// The finger may stay down, but moves the list no more.
void DragScrollView::OnDisable() { OnPress(false); }

void DragScrollView::OnDrag(Vector2 /*pixels*/) {
  if (pressed_) pressed_->Drag();
}

void DragScrollView::OnScroll(float steps) {
  ScrollView* view = IsActiveAndEnabled() ? FindScrollView() : nullptr;
  if (view) view->Scroll(steps);
}

}  // namespace engine
