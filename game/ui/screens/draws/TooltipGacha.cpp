/*
 * Prepares a tooltip with fixed contents: it registers the child that holds the view, gives the
 * back screen an action that hides the tooltip, and arranges the slots.
 */
#include "game/ui/screens/draws/TooltipGacha.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"

static const engine::Declares<TooltipGacha, PopupBaseTooltip> declaredTooltipGacha("TooltipGacha", [](auto& type) {
  type.Operation("OnNavigateBack", &TooltipGacha::Hide);
});

void TooltipGacha::Start() { SetupViewTransform(object->At("Child")); }

void TooltipGacha::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), engine::Guarded(this, [this] { Hide(); }), false);
  viewTransform->At<engine::Grid>("Frame/Inner/Slots")->Reposition();
}
