#include "game/ui/screens/factory/FactoryWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<FactoryWidget, WidgetBase> declaredFactoryWidget("FactoryWidget");

void FactoryWidget::OnDragStartFactorySlot() { engine::Pending("FactoryWidget.OnDragStartFactorySlot"); }
void FactoryWidget::OnDragReleaseFactorySlot() { engine::Pending("FactoryWidget.OnDragReleaseFactorySlot"); }
void FactoryWidget::UpdateTooltipPos(engine::SceneObject*) { engine::Pending("FactoryWidget.UpdateTooltipPos"); }
void FactoryWidget::ShowPossibleSlot(engine::SceneObject*) { engine::Pending("FactoryWidget.ShowPossibleSlot"); }
void FactoryWidget::HidePossibleSlot() { engine::Pending("FactoryWidget.HidePossibleSlot"); }
void FactoryWidget::OnMakeStart(FactoryRecipeSlot*) { engine::Pending("FactoryWidget.OnMakeStart"); }
void FactoryWidget::OnDragFactoryProductSlot(std::int64_t) {
  engine::Pending("FactoryWidget.OnDragFactoryProductSlot");
}
void FactoryWidget::OnMoveFactoryProductSlot(float, std::int64_t) {
  engine::Pending("FactoryWidget.OnMoveFactoryProductSlot");
}
void FactoryWidget::OnReleaseFactoryProductSlot(std::int64_t) {
  engine::Pending("FactoryWidget.OnReleaseFactoryProductSlot");
}
