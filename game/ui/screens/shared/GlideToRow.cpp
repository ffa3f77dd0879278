/*
 * Works out how far a list must move for the row's top edge to meet the top of the clip area, then
 * tweens it there in 0.4 seconds.
 */
#include "game/ui/screens/shared/GlideToRow.h"

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetBounds.h"
#include "engine/widgets/scroll/ScrollView.h"

#include <utility>

void GlideToRow(engine::ScrollView& list, const engine::SceneObject& row) {
  const engine::Panel* panel = list.GetPanel();
  if (!panel) return;
  engine::Tweens::Cancel(list.object);  // the list may still be moving to another row
  list.InvalidateBounds();
  list.DisableSpring();
  engine::Rect view = panel->ClipArea();
  engine::Bounds content = list.ContentBounds();
  // The soft edge is subtracted so that the row doesn't end up in the faded strip. With a clip
  // area from -200 to 200, a softness of 10 and a row whose top is at 90, the way is 200 - 10 - 90
  // = 100.
  engine::Vector2 way{0, view.y + view.height - panel->clipSoftness->y - WidgetBounds(row, list.object).Max().y};
  // Corrects the way for content that would otherwise be moved past its limits, as with the last
  // rows.
  way += panel->ConstrainOffset(content.Min().XY() + way, content.Max().XY() + way).XY();
  auto move = [view = engine::Ref(&list), moved = 0.f](float target) mutable {
    // The tween gives the total way so far, but MoveRelative needs a step: totals of 30 and then
    // 70 become moves of 30 and 40.
    if (view) view->MoveRelative({0, target - std::exchange(moved, target)});
  };
  engine::Tweens::Value(list.object, 0, way.y, 0.4f, move).Ease(engine::EaseType::easeInCubic);
}
