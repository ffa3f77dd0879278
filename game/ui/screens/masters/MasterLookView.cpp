/*
 * Shows a master's appearance in a texture through the UIManager, and lets the player turn it by
 * dragging.
 */
#include "game/ui/screens/masters/MasterLookView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<MasterLookView> declaredMasterLookView("MasterLookView", [](auto& type) {
  type.Field("footReference", &MasterLookView::footReference);
  type.Field("uiTexture", &MasterLookView::uiTexture);
  type.Operation("OnDrag", &MasterLookView::OnDrag);
});

void MasterLookView::ShowAppearence() {
  // A view that is already running is stopped before the next one starts. Without an appearance,
  // the texture then stays empty.
  if (uiTexture->texture) HideAppearence();
  if (appearence) UIManager::Instance().StartMasterLookView(uiTexture.Get(), *appearence, true);
}

void MasterLookView::HideAppearence() {
  UIManager::Instance().StopMasterLookView(uiTexture.Get());
  if (uiTexture) uiTexture->texture = nullptr;
}

// Only sideways movement counts, with its sign reversed: a step of 10 turns the view by -10.
void MasterLookView::OnDrag(engine::Vector2 step) { UIManager::Instance().TurnLookView(uiTexture.Get(), -step.x); }
