/*
 * Both the button and navigating back end the mode through the same method, which returns the
 * interface to its basic state and switches VR mode off for the player's character. The screenshot
 * button instead deselects the current object and enters the screenshot state.
 */
#include "game/ui/framework/components/input/CameraModeWidget.h"

#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/input/VrModeController.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/interaction/states/UIStateScreenShot.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<CameraModeWidget, WidgetBase> declaredCameraModeWidget(
    "CameraModeWidget", [](auto& type) {
      type.Operation("OnClickButton", &CameraModeWidget::OnClickButton);
      type.Operation("OnNavigateBack", &CameraModeWidget::OnNavigateBack);
      type.Operation("OnClickScreenShot", &CameraModeWidget::OnClickScreenShot);
    });

void CameraModeWidget::OnClickButton() {
  if (OnClick) OnClick();
  // In tutorial mode just the callback above runs; the state and VR mode stay as they are.
  if (UIManager::Instance().IsTutorialMode()) return;
  UIManager::Instance().ChangeToBasicState();
  if (CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter()) {
    GOHelper::GetOrAddComponent<VrModeController>(player->object)->SetIsVrMode(false);
  }
}

void CameraModeWidget::OnClickScreenShot() {
  UIManager::Instance().DeselectObject();
  UIManager::Instance().ChangeState(std::make_shared<UIStateScreenShot>());
}
