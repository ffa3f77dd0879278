/*
 * Waits first, then hides the widget if it still exists.
 */
#include "game/ui/framework/manager/HideAfter.h"

#include "game/ui/framework/WidgetBase.h"

engine::Routine HideAfter(engine::Ref<WidgetBase> widget, double seconds) {
  co_yield engine::WaitForSeconds(seconds);
  if (widget) widget->Hide();
}
