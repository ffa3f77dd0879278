/*
 * Binds the button and navigating back to the same method, which asks the interface manager to
 * return to its basic state.
 */
#include "game/ui/framework/components/input/ExitModeButton.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<ExitModeButton, WidgetBase> declaredExitModeButton("ExitModeButton", [](auto& type) {
  type.Operation("OnClickButton", &ExitModeButton::OnClickButton);
  type.Operation("OnNavigateBack", &ExitModeButton::OnClickButton);
});

void ExitModeButton::OnClickButton() { UIManager::Instance().ChangeToBasicState(); }
