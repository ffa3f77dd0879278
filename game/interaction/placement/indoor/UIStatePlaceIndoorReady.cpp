/*
 * Shows the furniture catalogue and tells a drag on the room from a tap. OnTouchBegin() assumes a
 * tap, OnTouchMove() drops that assumption once the finger has travelled farther than the camera's
 * threshold, and OnTouchEnd() goes to the basic state only if it still holds. In tutorial mode the
 * view stays put and a tap does not leave the catalogue.
 */
#include "game/interaction/placement/indoor/UIStatePlaceIndoorReady.h"

#include "game/characters/input/InputManager.h"
#include "game/core/config/GameConfig.h"
#include "game/interaction/placement/PlaceHelper.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/placing/TooltipPointLack.h"
#include "game/ui/screens/rooms/PlaceIndoorWidget.h"

void UIStatePlaceIndoorReady::Enter() {
  UIStateBase::Enter();
  UIManager::Instance().DeselectObject();
  if (auto* hud = MainHUDWidget::Find()) hud->ShrinkBottom(false);
  UIManager::Instance().HideSideWidgets(false, false);
  WidgetManager::Instance().Show(PlaceIndoorWidget::kID);
}

void UIStatePlaceIndoorReady::Leave() {
  WidgetManager::Instance().Hide(PlaceIndoorWidget::kID);
  WidgetManager::Instance().Hide(TooltipInteriorPointLack::kID);
  UIStateBase::Leave();
}

InputResult UIStatePlaceIndoorReady::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) {
  dragWorld = isMinDistance = true;
  return InputResult::Override;
}

InputResult UIStatePlaceIndoorReady::OnTouchMove(const Ray&, const Vector3& screenPos) {
  if (dragWorld) UIManager::Instance().DeselectObject();
  if (dragWorld && !UIManager::Instance().IsTutorialMode()) {
    // The view follows the finger from the first move, even below the threshold at which the touch
    // stops being a tap.
    PlaceHelper::PanCamera(screenPos);
    if (InputManager::Instance().touchDragDistance > GameConfig::Camera::TranslationMinDistance) isMinDistance = false;
  }
  return InputResult::Override;
}

InputResult UIStatePlaceIndoorReady::OnTouchEnd(const Ray&, const Vector3&) {
  dragWorld = false;
  // The exchange comes first so that the flag is cleared in tutorial mode as well. A touch that
  // ends without having begun here is thus not taken for a tap.
  if (!std::exchange(isMinDistance, false) || UIManager::Instance().IsTutorialMode()) return InputResult::Override;
  UIManager::Instance().ChangeToBasicState();
  return InputResult::OverrideAndReturn;  // else a door under the finger would react to the touch, too
}
