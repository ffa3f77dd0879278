/*
 * Copies the alpha field to the linked widget's opacity on each update, and does nothing while no
 * widget is set.
 */
#include "game/ui/framework/views/TWidgetAlpha.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Widget.h"

static const engine::Declares<TWidgetAlpha> declaredTWidgetAlpha("TWidgetAlpha", [](auto& type) {
  type.Field("alpha", &TWidgetAlpha::alpha);
  type.Field("widget", &TWidgetAlpha::widget);
});

void TWidgetAlpha::Update() {
  if (widget) widget->SetAlpha(alpha);
}
