/*
 * Runs the steps around a change of scene: what each phase does to the screen, the interface
 * camera and the town camera. The phases share a base that puts up an input-blocking screen
 * through BlockInput() and takes it down in Leave(). The first phase clears the old interface, the
 * second switches the interface camera off until it is left, and the last picks a camera state for
 * the place just reached.
 */
#include "game/interaction/states/UIStateTransition.h"

#include "engine/render/camera/Camera.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/core/GameManager.h"
#include "game/core/events/EventArgs.h"
#include "game/data/DataManager.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"

void UIStateOnTheWay::BlockInput() {
  // Between two scenes there is no interface to block.
  if (WidgetManager::Instance().IsReady()) inputBlockScreen = WidgetManager::Instance().Show("InputBlockScreen");
}

// The reference is still null if BlockInput() found no ready WidgetManager, so there may be
// nothing to hide.
void UIStateOnTheWay::Leave() {
  UIStateBase::Leave();
  if (inputBlockScreen) inputBlockScreen->Hide();
}

std::uint32_t UIStateOnTheWay::GetTouchLayerMask() const { return LayerDef::maskForNone; }

void UIStateTransitionPre::Enter() {
  UIStateBase::Enter();
  BlockInput();
  ClearScreen();
  UIManager::Instance().DeselectObject();
}

void UIStateTransition::Enter() {
  UIStateBase::Enter();
  if (engine::Camera* interface = WidgetManager::Instance().GetCamera()) interface->SetEnabled(false);
  BlockInput();
  PlayerCamera* camera = GameManager::IsTownScene() ? PlayerCamera::Find() : nullptr;
  if (camera) camera->ChangeState(std::make_shared<CameraStateSceneChange>());
}

void UIStateTransition::Leave() {
  UIStateOnTheWay::Leave();
  // The camera is looked up again instead of being kept from Enter(), and may be missing at either
  // end.
  if (engine::Camera* interface = WidgetManager::Instance().GetCamera()) interface->SetEnabled(true);
}

engine::Routine UIStateTransitionPost::Run() {
  BlockInput();
  CheckCameraState();
  co_return;
}

void UIStateTransitionPost::CheckCameraState() {
  PlayerCamera* camera = PlayerCamera::Find();
  if (!camera) return;
  // Read before any change, because the test at the end asks what the camera was doing on arrival,
  // not what it was just told to do.
  E_CAMERA_STATE before = camera->GetCurrentState();
  auto changeTo = [camera, before](std::shared_ptr<CameraState> state) {
    if (state->ID != static_cast<int>(before)) camera->ChangeState(std::move(state));
  };

  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  // A riding player bypasses the choices below. Unless the character is in TRAIN_RUN, the camera
  // keeps its state.
  if (player && player->onRiding) {
    bool isArriving = player->GetCurrentCharacterState() == E_CHARACTER_STATE::TRAIN_RUN;
    if (isArriving) changeTo(std::make_shared<CameraStateTownArrive>());
    return;
  }

  if (DataManager::Instance().IsOutdoor()) {
    auto way = std::dynamic_pointer_cast<OutdoorSceneChangedEventArgs>(UIManager::Instance().LastSceneChangedEventArgs);
    if (!way) return;
    // With a prevInteriorID of 7, for example, the player comes out of an interior and the
    // function ends here, without the flush below. With 0, OutdoorInit is chosen and the flush can
    // follow.
    if (way->prevInteriorID.id != 0) return changeTo(std::make_shared<CameraStateOutdoorEnter>());
    changeTo(std::make_shared<CameraStateOutdoorInit>());
  } else {
    changeTo(std::make_shared<CameraStateIndoorInit>());
  }
  auto& controller = GameManager::Scene->CameraController;
  if (controller && before == E_CAMERA_STATE::SceneChange) controller->FlushCamera();
}
