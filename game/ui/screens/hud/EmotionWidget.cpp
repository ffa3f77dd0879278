/*
 * Offers gestures in a sliding panel and plays the one that is tapped. Start gathers them and
 * OnUpdateView makes a cell for each. A tap arrives from an EmotionSlot and reaches UIStateEmotion
 * only if the panel is expanded, the slot has data and the player may act at the moment.
 */
#include "game/ui/screens/hud/EmotionWidget.h"

#include "engine/scene/Declare.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/states/UIStateEmotion.h"
#include "game/interaction/states/UIStateScreenShot.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/hud/EmotionSlot.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "schema/design/Avatar.h"

static const engine::Declares<EmotionWidget, PopupBaseSlideH> declaredEmotionWidget("EmotionWidget", [](auto& type) {
  type.Field("emotionGrid", &EmotionWidget::emotionGrid);
  type.Operation("OnClickChat", &EmotionWidget::OnClickChat);
  type.Operation("OnClickScreenShot", &EmotionWidget::OnClickScreenShot);
  type.Operation("OnClickClose", &EmotionWidget::OnNavigateBack);
  type.Operation("OnNavigateBack", &EmotionWidget::OnNavigateBack);
});

void EmotionWidget::Start() {
  // Only gestures marked Default get in. The list is filled before the view is set up, because
  // OnUpdateView builds its cells from it.
  for (const auto& [id, emotion] : Designs().Emotion->Records()) {
    if (emotion->Default()) unlockedEmotions.push_back(emotion);
  }
  SetupViewTransform(object->At("Child"));
}

void EmotionWidget::OnUpdateView() {
  std::vector<std::shared_ptr<EmotionCellData>> cells;
  for (const auto& emotion : unlockedEmotions) cells.push_back(std::make_shared<EmotionCellData>(emotion));
  emotionGrid->m_ReuseScrollView->DisableSpring();
  emotionGrid->Fill(cells);
}

void EmotionWidget::OnBeginExpand() {
  // The social menu and the chat make way when this panel slides out.
  if (auto* hud = MainHUDWidget::Find()) hud->HideSocialMenu();
  WidgetManager::Instance().Hide(ChatWidget::kID);
}

void EmotionWidget::OnClickEmotion(const EmotionSlot& button) {
  if (IsExpanded()) RunEmotion(button);
}

void EmotionWidget::RunEmotion(const EmotionSlot& button) const {
  if (button.data && UIManager::Instance().IsPlayerActionable()) UIStateEmotion::Play(button.data->Emotion);
}

void EmotionWidget::OnClickChat() {
  if (auto* hud = MainHUDWidget::Find()) hud->OnClickChatting();
}

void EmotionWidget::OnClickScreenShot() {
  UIManager& ui = UIManager::Instance();
  // Outside the normal state the tap is ignored, and the selected object stays selected.
  if (ui.GetCurrentState() != UIState::Normal) return;
  // The selection is cleared while the normal state still holds, before the screenshot state takes
  // over.
  ui.DeselectObject();
  ui.ChangeState(std::make_shared<UIStateScreenShot>());
}

void EmotionWidget::OnNavigateBack() {
  // The close button and back navigation both end here. They slide the panel in, and do nothing if
  // it is not expanded.
  if (IsExpanded()) Shrink();
}
