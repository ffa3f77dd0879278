/*
 * Runs the states of the town's camera and passes the player's zooming and turning on to the
 * scene's CameraController. Update first runs the current state and then picks the one that suits
 * the scene and the player, unless an interaction has taken control. Zoom and rotate input arrives
 * through the listener that Start adds and OnDestroy removes. Both handlers return Fallback
 * whether or not they used the input.
 */
#include "game/characters/camera/PlayerCamera.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/interaction/UIStateBase.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/VFXTransparent.h"

#include <utility>

static const engine::Declares<PlayerCamera> declaredPlayerCamera("PlayerCamera");

// Looked up anew for each use instead of being stored. The result can be null, so callers have to
// check it.
static CameraController* SceneController() { return GameManager::Scene->CameraController.Get(); }

// Refuses the change while the scene has no controller, because OnSetupState hands the controller
// to the state without a check.
bool CameraStateManager::ChangeState(std::shared_ptr<CameraState> nextState) {
  return SceneController() && StateManager::ChangeState(std::move(nextState), false);
}

// The cast relies on ChangeState above, which accepts nothing but a CameraState.
void CameraStateManager::OnSetupState(const std::shared_ptr<StateBase>& state, bool) {
  static_cast<CameraState&>(*state).Setup(&playerCamera, SceneController());
}

PlayerCamera* PlayerCamera::Find() {
  auto& townCamera = GameManager::Scene->TownCamera;
  return townCamera ? townCamera->GetComponent<PlayerCamera>() : nullptr;
}

void PlayerCamera::Start() {
  InputManager::Instance().AddInputListener(*this, false);
  // A state that was set before Start is kept.
  if (GetCurrentState() == E_CAMERA_STATE::None) ChangeState(std::make_shared<CameraStateSceneChange>());
}

void PlayerCamera::OnDestroy() { InputManager::Instance().RemoveInputListener(*this); }

void PlayerCamera::Update() {
  constexpr float kTransparentCheckInterval = 0.1f;
  CameraController* controller = SceneController();
  if (GameManager::CurrentScene == SceneType::TownIdle || !controller || !controller->playerCameraEnabled) return;
  cameraStateManager.Update();
  transparentCheckTimer += engine::Clock::DeltaTime();
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  // Comes after the state's own update, so a state chosen here is first updated by the next call
  // of this method.
  CheckCameraState(player);
  // The timer restarts from 0 and drops what is left over, so checks are a little more than 0.1
  // seconds apart. With frames of 0.04 seconds it reaches 0.12 in the third frame, and the check
  // runs then.
  if (transparentCheckTimer <= kTransparentCheckInterval) return;
  if (player) CheckTransparentObject(*player);
  transparentCheckTimer = 0;
}

void PlayerCamera::ChangeState(std::shared_ptr<CameraState> state) { cameraStateManager.ChangeState(std::move(state)); }

E_CAMERA_STATE PlayerCamera::GetCurrentState() const {
  auto state = cameraStateManager.GetCurrentState();
  return state ? static_cast<E_CAMERA_STATE>(state->ID) : E_CAMERA_STATE::None;
}

void PlayerCamera::TouchMoveDelta(const Vector3& screenFrom, const Vector3& screenTo) {
  if (auto state = cameraStateManager.GetCurrentState()) {
    static_cast<CameraState&>(*state).OnTouchMove(screenFrom, screenTo);
  }
}

void PlayerCamera::CheckCameraState(const CharacterBase* playerCharacter) {
  auto interaction = UIManager::Instance().GetUIStateBase();
  if (interaction && interaction->HasCameraStateControl()) return;
  SceneType scene = GameManager::CurrentScene;
  if (scene == SceneType::Avatar) CheckCameraStateAtAvatarScene();
  // In any other scene the current state stays as it is.
  if (scene == SceneType::Indoor || scene == SceneType::Outdoor) CheckCameraStateAtTownScene(playerCharacter);
}

void PlayerCamera::CheckCameraStateAtAvatarScene() {
  if (GetCurrentState() != E_CAMERA_STATE::AvatarMaker) ChangeState(std::make_shared<CameraStateAvatarMaker>());
}

void PlayerCamera::CheckCameraStateAtTownScene(const CharacterBase* character) {
  E_CAMERA_STATE state = GetCurrentState();
  // This branch comes first and also catches rides other than the train, which keep the current
  // state. Without it, the branches below would switch a riding player's camera to Indoor or
  // Outdoor.
  if (character && character->object->IsActive() && character->onRiding) {
    bool isOnTheTrain = character->GetCurrentCharacterState() == E_CHARACTER_STATE::TRAIN_RUN;
    if (isOnTheTrain && state != E_CAMERA_STATE::TownArrive) ChangeState(std::make_shared<CameraStateTownArrive>());
  } else if (!DataManager::Instance().IsOutdoor()) {
    if (state != E_CAMERA_STATE::Indoor) ChangeState(std::make_shared<CameraStateIndoor>());
  } else if (state == E_CAMERA_STATE::TownArrive) {
    // After an arrival the camera goes through OutdoorInit. The next check finds a state that is
    // neither TownArrive nor Outdoor, and so moves on to Outdoor.
    ChangeState(std::make_shared<CameraStateOutdoorInit>());
  } else if (state != E_CAMERA_STATE::Outdoor) {
    ChangeState(std::make_shared<CameraStateOutdoor>());
  }
}

void PlayerCamera::CheckTransparentObject(const CharacterBase& character) const {
  constexpr float kReach = 0.5f;
  if (disabledTransparentVfx) return;
  static std::vector<engine::Collider*> near;  // static to reuse its memory
  engine::Physics::OverlapSphereInto(near, character.object->Position(), kReach);
  // An effect with several colliders within reach is told to hide once for each of them, and again
  // at every later check while the player stays near.
  for (engine::Collider* collider : near) {
    if (auto* effect = collider->GetComponentInParent<VFXTransparent>()) effect->Hide();
  }
}

InputResult PlayerCamera::OnZoom(float zoomRate) {
  double now = engine::Clock::RealTime();
  // Stores the new time before the early return below, so that zooming that is refused also counts
  // as the last input. The times are doubles, and just their small difference becomes a float,
  // which keeps short gaps exact even after a long run.
  auto secondsSinceLast = static_cast<float>(now - std::exchange(lastZoomTime, now));
  CameraController* controller = SceneController();
  if (!controller || !controller->currentSetting.zoomEnabled || !GameManager::IsTownScene() ||
      !UIManager::Instance().IsAllowZoom()) {
    return InputResult::Fallback;
  }
  float rate = controller->currentSetting.zoomRate.value * zoomRate;
  if (WidgetManager::Instance().IsActive("BackscreenEmpty")) {
    // While this widget is active, the configured rate is a lower limit: a smaller requested rate
    // is raised to it, and a larger one passes unchanged.
    rate =
        std::max(rate, DataManager::Instance().IsOutdoor() ? GameConfig::Camera::ZoomOutRateForOutdoorUserInteraction
                                                           : GameConfig::Camera::ZoomOutRateForIndoorUserInteraction);
  }
  controller->userControlledZoomRate = rate;
  controller->SetZoomRate(rate);
  // Gets the raw input and not `rate`, because it multiplies up the single steps itself.
  WatchBirdsEyeExit(zoomRate, secondsSinceLast);
  return InputResult::Fallback;
}

void PlayerCamera::WatchBirdsEyeExit(float zoomRate, float secondsSinceLast) {
  if (UIManager::Instance().GetCurrentState() != UIState::BirdsEyeView) {
    // Zoom input in any other UI state resets the product, so that it does not count towards
    // leaving the bird's-eye view.
    zoomRateInputForBirdsEyeView = 1;
  } else if (zoomRate < 1) {
    float descentTime = GameConfig::Camera::BirdsEyeViewZoomInputDescentTime;
    // Multiplies up the inputs below 1 and weakens those that come slowly. An input of 0.8 right
    // after the last one multiplies the product by 0.8, but after half the descent time by 0.9. A
    // descent time of 0 or less gives a factor of 1, which avoids the division and leaves the
    // product unchanged.
    zoomRateInputForBirdsEyeView *= engine::Lerp(zoomRate, 1, descentTime > 0 ? secondsSinceLast / descentTime : 1);
    if (zoomRateInputForBirdsEyeView < GameConfig::Camera::BirdsEyeViewLeaveZoomInputSumThreshold) {
      UIManager::Instance().ChangeToBasicState();
    }
  }
}

InputResult PlayerCamera::OnRotate(float deltaAngle) {
  CameraController* controller = SceneController();
  // If any of these conditions refuses the turn, the compass flag below is not set either.
  if (!controller || !GameManager::IsTownActive() || UIManager::Instance().IsTutorialMode() ||
      controller->currentSetting.rotateDisable || controller->ignoreRotateInput) {
    return InputResult::Fallback;
  }
  controller->SetYaw(controller->currentSetting.yaw.value + deltaAngle);
  HudNews::Compass = true;
  return InputResult::Fallback;
}
