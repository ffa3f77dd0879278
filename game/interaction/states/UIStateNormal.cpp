/*
 * Sets up the interface for walking about and chooses widgets by whose town it is. Enter shows the
 * main HUD in any town, the quests only in the player's own town if it is not NFT land, and the
 * event banner in the player's own town of either kind.
 */
#include "game/interaction/states/UIStateNormal.h"

#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/events/EventBannerWidget.h"
#include "game/ui/screens/hud/EmotionWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/quests/QuestWidget.h"
#include "game/world/CachedSceneObjects.h"

void UIStateNormal::Enter() {
  UIStateBase::Enter();
  WidgetManager& widgets = WidgetManager::Instance();
  widgets.Show(MainHUDWidget::kID);

  DataManager& data = DataManager::Instance();
  // Without town data this is false, so the quests are not shown and the banner is hidden.
  bool isAtHome = data.Town && data.IsInMyTown();
  if (isAtHome && !data.Town->IsNftLand()) widgets.Show(QuestWidget::kID);
  if (!emotionView) widgets.Hide(EmotionWidget::kID);
  isAtHome ? void(widgets.Show(EventBannerWidget::kID)) : widgets.Hide(EventBannerWidget::kID);
  UIManager::Instance().ShowEventPopUp();
}

void UIStateNormal::Leave() {
  UIStateBase::Leave();
  UIManager::Instance().HideHudTips();
}

// A touch stops the camera while it still glides after a drag.
InputResult UIStateNormal::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) {
  if (auto& camera = GameManager::Scene->CameraController) camera->StopCamera();
  return InputResult::Fallback;
}
