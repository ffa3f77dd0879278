/*
 * Both overloads leave their arguments unused, report to engine::Pending() and return this for
 * chained calls.
 */
#include "game/ui/framework/ArrowWidget.h"

#include "engine/platform/Log.h"

ArrowWidget* ArrowWidget::SetTarget(engine::SceneObject*) {
  engine::Pending("ArrowWidget.SetTarget");
  return this;
}
ArrowWidget* ArrowWidget::SetTarget(engine::SceneObject*, float) {
  engine::Pending("ArrowWidget.SetTarget");
  return this;
}
