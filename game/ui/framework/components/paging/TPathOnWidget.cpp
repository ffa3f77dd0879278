/*
 * Draws a small yellow cross at each point of the path. The points are offsets in screen pixels,
 * so each goes from the widget's screen position back into the world before it is drawn.
 */
#include "game/ui/framework/components/paging/TPathOnWidget.h"

#include "engine/render/camera/Camera.h"
#include "engine/render/renderers/Gizmos.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Widget.h"
#include "game/ui/framework/WidgetManager.h"

static const engine::Declares<TPathOnWidget> declaredTPathOnWidget("TPathOnWidget", [](auto& type) {
  type.Field("widget", &TPathOnWidget::widget);
  type.Field("points", &TPathOnWidget::points);
});

void TPathOnWidget::DrawGizmos() const {
  const engine::Camera* camera = WidgetManager::Instance().GetCamera();
  if (!widget || !camera) return;
  constexpr float kRadius = 0.005f;
  constexpr engine::Color kYellow{1, 0.92f, 0.016f, 1};
  engine::Vector3 start = camera->WorldToScreen(widget->object->Position());
  for (engine::Vector2 point : points) {
    // The start brings along the widget's depth, which ScreenToWorld needs to place the point.
    engine::Vector3 place = camera->ScreenToWorld(start + engine::Vector3(point));
    // Three lines, each 0.01 long in the world, cross at the point.
    for (engine::Vector3 way :
         {engine::Vector3(kRadius, 0), engine::Vector3(0, kRadius), engine::Vector3(0, 0, kRadius)}) {
      engine::Gizmos::DrawLine(place - way, place + way, kYellow);
    }
  }
}
