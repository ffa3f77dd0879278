/*
 * Links a cell to its list's scroll view and passes clicks on to subscribers, provided that a
 * scroll view is found and the object is active.
 */
#include "game/ui/framework/lists/UIReuseDragScrollView.h"

#include "engine/scene/Declare.h"
#include "game/foundation/Debug.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"

static const engine::Declares<UIReuseDragScrollView, engine::DragScrollView> declaredUIReuseDragScrollView(
    "UIReuseDragScrollView", [](auto& type) { type.Operation("OnClick", &UIReuseDragScrollView::OnClick); });

void UIReuseDragScrollView::SetScrollView(UIReuseScrollView* scroll) {
  if (scroll) {
    // A null argument only logs a warning, so the scroll view set before stays in use.
    scrollView = scroll;
  } else {
    DCon::LogWarning("scroll == null");
  }
}

void UIReuseDragScrollView::OnClick() {
  if (FindScrollView() && object->IsActive()) onClickSubject.Send();
}
