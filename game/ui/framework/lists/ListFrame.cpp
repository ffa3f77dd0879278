#include "game/ui/framework/lists/ListFrame.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"

#include <algorithm>
#include <utility>

using engine::Vector2;

static const engine::Declares<ListFrame> declaredListFrame("ListFrame", [](auto& type) {
  type.Field("view", &ListFrame::view);
  type.Field("rows", &ListFrame::rows);
  type.Field("margin", &ListFrame::margin);
  type.Field("gap", &ListFrame::gap);
});

void ListFrame::Arrange() {
  if (std::exchange(isArranged_, true)) return;
  auto* frame = GetComponent<engine::Sprite>();
  view->clipSize = frame->Size() - (frame->IsEnabled() ? margin * 2 : Vector2());
  // Puts the view just above the panel on which the list lies, unless the template sets a depth.
  auto* below = GetComponentInParent<engine::Panel>(true);
  if (view->depth == 0 && below) view->depth = below->depth + 1;
  rows->object->SetLocalPosition(StartOfRows());
  // Lets the player also scroll by dragging beside the rows. If the list lies inside another scroll view, such a drag
  // scrolls that one instead.
  if (auto* collider = GetComponent<engine::BoxCollider2D>()) {
    collider->SetSize(frame->Size());
    if (GetComponentInParent<engine::ScrollView>(true)) collider->SetEnabled(false);
  }
}

engine::Vector3 ListFrame::StartOfRows() const {
  const Vector2& size = view->clipSize;
  auto across = static_cast<float>(std::max(rows->m_Column, 1)) / 2;
  if (rows->m_ReuseScrollView->movement == engine::ScrollView::Movement::Horizontal) {
    return {gap - size.x / 2, across * static_cast<float>(rows->m_cellHeight), 0};
  }
  return {-across * static_cast<float>(rows->m_cellWidth), size.y / 2 - gap, 0};
}
