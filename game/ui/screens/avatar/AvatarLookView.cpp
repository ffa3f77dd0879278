/*
 * Shows an avatar through UIManager and turns models by dragging. ShowAppearence() and OnDrag()
 * both keep the model's angles in savedRoate, which lets the next avatar take over the turn.
 */
#include "game/ui/screens/avatar/AvatarLookView.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<AvatarLookView> declaredAvatarLookView("AvatarLookView", [](auto& type) {
  type.Operation("OnDrag", &AvatarLookView::OnDrag);
  type.Field("footReference", &AvatarLookView::footReference);
});
static const engine::Declares<EquipmentLookView> declaredEquipmentLookView("EquipmentLookView", [](auto& type) {
  type.Operation("OnDrag", &EquipmentLookView::OnDrag);
});

void AvatarLookView::ShowAppearence(bool ignoreReset, float viewportSize) {
  // Without an appearance nothing starts, and the previous picture stays as it was.
  if (!avatarAppearence) return;
  UIManager::Instance().StartAvatarLookView(*avatarAppearence, viewportSize);
  if (!Model) return;
  if (ignoreReset) {
    Model->Rotate(savedRoate);
  } else {
    savedRoate = Model->Angles();
  }
}

void AvatarLookView::HideAppearence() {
  UIManager::Instance().StopAvatarLookView();
  savedRoate = {};
}

void AvatarLookView::OnDrag(engine::Vector2 step) {
  if (!Model) return;
  // Takes the horizontal step alone, with its sign reversed: a step of (10, 4) turns the model by
  // (0, -10, 0).
  Model->Rotate({0, -step.x, 0});
  savedRoate = Model->Angles();
}

void EquipmentLookView::OnDrag(engine::Vector2 step) {
  if (target) target->Rotate({0, -step.x, 0});
}
