/*
 * Lets the player leave the choosing of a farm range: the cancel operation and back navigation
 * both end in Cancel, which makes the current UI state exit its mode if that state is a
 * UIStateFarmRangeSelect, and otherwise does nothing.
 */
#include "game/ui/screens/masters/FarmRangeSelectWidget.h"

#include "engine/scene/Declare.h"
#include "game/interaction/placement/UIStateFarmRangeSelect.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<FarmRangeSelectWidget, PopupBaseTooltip> declaredFarmRangeSelectWidget(
    "FarmRangeSelectWidget", [](auto& type) {
      type.Operation("Cancel", &FarmRangeSelectWidget::Cancel);
      type.Operation("OnNavigateBack", &FarmRangeSelectWidget::Cancel);
    });

void FarmRangeSelectWidget::Start() { SetupViewTransform(object->At("Child")); }

void FarmRangeSelectWidget::Cancel() {
  auto state = std::dynamic_pointer_cast<UIStateFarmRangeSelect>(UIManager::Instance().GetUIStateBase());
  if (state) state->ExitMode();
}
