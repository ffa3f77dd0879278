/*
 * Shows the catalogue widget and tells a tap on the world from a drag. A drag pans the camera,
 * while a touch that ends within TranslationMinDistance changes to the basic state, which closes
 * the catalogue. In tutorial mode touches do neither, so the player stays in the catalogue.
 */
#include "game/interaction/placement/UIStatePlaceOutdoorReady.h"

#include "game/characters/input/InputManager.h"
#include "game/core/config/GameConfig.h"
#include "game/interaction/placement/PlaceHelper.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/ui/screens/placing/TooltipPointLack.h"

void UIStatePlaceOutdoorReady::Enter() {
  UIStateBase::Enter();
  UIManager::Instance().DeselectObject();
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->ShrinkBottom(false);
  UIManager::Instance().HideSideWidgets(false, false);
  WidgetManager::Instance().Show(PropSelectWidget::kID);
}

void UIStatePlaceOutdoorReady::Leave() {
  WidgetManager::Instance().Hide(PropSelectWidget::kID);
  WidgetManager::Instance().Hide(TooltipFieldPointLack::kID);
  UIStateBase::Leave();
}

InputResult UIStatePlaceOutdoorReady::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) {
  dragWorld = isMinDistance = true;
  return InputResult::Override;
}

InputResult UIStatePlaceOutdoorReady::OnTouchMove(const Ray&, const Vector3& screenPos) {
  if (!dragWorld || UIManager::Instance().IsTutorialMode()) return InputResult::Override;
  UIManager::Instance().DeselectObject();
  PlaceHelper::PanCamera(screenPos);
  // The flag is cleared but not set again during a touch, so a finger that returns to its starting
  // point does not count as a tap.
  if (InputManager::Instance().touchDragDistance > GameConfig::Camera::TranslationMinDistance) isMinDistance = false;
  return InputResult::Override;
}

InputResult UIStatePlaceOutdoorReady::OnTouchEnd(const Ray&, const Vector3&) {
  dragWorld = false;
  UIManager& ui = UIManager::Instance();
  // Clearing the flag here means that an end without a new beginning does nothing.
  if (std::exchange(isMinDistance, false) && !ui.IsTutorialMode()) ui.ChangeToBasicState();
  return InputResult::Override;
}
