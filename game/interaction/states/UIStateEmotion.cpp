#include "game/interaction/states/UIStateEmotion.h"

#include "engine/platform/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/core/jobs/JobHelper.h"
#include "game/interaction/states/UIStateNormal.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"

void UIStateEmotion::Enter() {
  UIStateBase::Enter();
  WidgetManager::Instance().Hide("Dialog Widget");
  if (auto* hud = MainHUDWidget::Find()) hud->ShrinkBottom(false);
  DialogManager::Instance().ResetRangeEvents();
  playerCharacter = AvatarManager::Instance().GetPlayerCharacter();
  if (PlayerCamera* camera = PlayerCamera::Find()) camera->ChangeState(std::make_shared<CameraStateEmotion>());
  JobHelper::Run(std::move(routine));
}

void UIStateEmotion::Update() {
  // Who cannot get to the other one stands there, and never begins.
  constexpr float kPatience = 1;
  if (!playerCharacter) return;
  secondsIdle = playerCharacter->IsArrived(false) ? secondsIdle + engine::Clock::DeltaTime() : 0;
  if (playerCharacter->GetCurrentCharacterState() == E_CHARACTER_STATE::IDLE_FOR_EMOTION) {
    emotionState = true;
  } else if (emotionState || secondsIdle > kPatience) {
    engine::SceneObject* player = playerCharacter->object;
    UIManager::Instance().ChangeState(std::make_shared<UIStateNormal>(true));
    UIManager::Instance().SelectTarget(player);
  }
}
