/*
 * Runs the scene in which the player makes an avatar. Awake() and Start() hook the scene into
 * GameManager and into the input and event managers, and Start() launches the Open() routine.
 * Open() works in two parts around a yield: first the position of the model is copied into its
 * game data and the maker is shown, then the camera controller is switched off and the model moves
 * to its place in the interface. Drags turn the avatar step by step from lastTouchPos, which both
 * touch methods keep up to date.
 */
#include "game/scenes/AvatarSceneMain.h"

#include "engine/render/camera/Camera.h"
#include "engine/render/light/Light.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/input/InputManager.h"
#include "game/core/AdjustUtilities.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/net/requests/AccountRequests.h"
#include "game/scenes/FrontendSceneMain.h"
#include "game/services/SoundManager.h"
#include "game/services/log/EventLogManager.h"
#include "game/ui/screens/avatar/AvatarMaker.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/sky/EnvironmentController.h"
#include "schema/design/Npc.h"

static const engine::Declares<AvatarSceneMain> declaredAvatarSceneMain("AvatarSceneMain", [](auto& type) {
  type.Field("makeoverHandler", &AvatarSceneMain::makeoverHandler);
  type.Field("camera", &AvatarSceneMain::camera);
  type.Field("light", &AvatarSceneMain::light);
  type.Field("uiTransform", &AvatarSceneMain::_uiTransform);
  type.Field("uiCamera", &AvatarSceneMain::_uiCamera);
  type.Field("sceneCamera", &AvatarSceneMain::_sceneCamera);
  type.Field("playerTransform", &AvatarSceneMain::_playerTransform);
  type.Operation("BackToFrontmenu", &AvatarSceneMain::BackToFrontmenu);
});

void AvatarSceneMain::Awake() {
  GameManager::Awake(this);
  GameManager::Scene->InitWorldEnvironment(camera.Get(), light.Get());
  InputManager::Instance().AddInputListener(*this, false);
  SoundManager::Instance().PlayBgmAndAmbienceSound();
}

void AvatarSceneMain::Start() {
  GameManager::Start();
  EventLogManager::Instance().FirstTimeExperience("avatar_scene_enter");
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::SCENE_CHANGED,
                                          {std::make_shared<SceneChangedEventArgs>(SceneType::Avatar)});
  StartRoutine(Open());
}

void AvatarSceneMain::Update() { GameManager::Update(); }

void AvatarSceneMain::OnDestroy() {
  InputManager::Instance().RemoveInputListener(*this);
  // The flag is static, so the value set by AdjustPlayerPosForUi() would otherwise outlast this
  // scene.
  PhysicalObject::IsOnlyRotating = false;
}

engine::Routine AvatarSceneMain::Open() {
  // A reference to the scene's own field, not a copy. The second check after the yield therefore
  // sees the controller as it is then, even if it has gone in the meantime.
  auto& view = GameManager::Scene->CameraController;
  makeoverHandler->object->SetActive(false);
  if (view) {
    view->ApplyPreset(E_CAMERA_STATE::AvatarMaker);
    view->FlushCamera();
  }
  if (auto* player = _playerTransform->GetComponent<PhysicalObject>()) {
    // Takes over the position that the scene has given to the model.
    player->SetPosition(MathFunctions::GetLogicPosByPhysicPos(_playerTransform->Position()));
    player->SetHeight(_playerTransform->Position().y);
    player->SetAngle(_playerTransform->Angles().y);
  }
  makeoverHandler->object->SetActive(true);
  makeoverHandler->Reset(Kivra::Blueprint::Gender::Undefined);
  co_yield nullptr;
  if (auto& environment = GameManager::Scene->EnvironmentController) {
    environment->ApplyEnvironment(E_SKY_STATE::SceneAvatar);
  }
  if (view) view->SetEnabled(false);
  // Comes after the controller is switched off, because the place is computed from where the scene
  // camera stands now. If the camera moved later, the model would no longer line up with the
  // interface.
  AdjustPlayerPosForUi();
  AdjustUtilities::AvatarStart();
}

void AvatarSceneMain::AdjustPlayerPosForUi() {
  // The interface camera tells where on the screen the model belongs. The depth is then replaced
  // by the model's present distance from the scene camera, so that converting back through that
  // camera keeps the model about as far away as before.
  engine::Vector3 place = _uiCamera->WorldToViewport(_uiTransform->Position());
  place.z = (_playerTransform->Position() - _sceneCamera->object->Position()).Length();
  place = _sceneCamera->ViewportToWorld(place);
  _playerTransform->SetPosition(place);
  if (CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter()) {
    player->currentPosition = place.XY();
    player->currentHeight = place.z;
  }
  PhysicalObject::IsOnlyRotating = true;
}

// Called when the player leaves this scene without an avatar. Perhaps they have a town already and signed in the wrong
// way, so the title screen lets them choose again.
void AvatarSceneMain::BackToFrontmenu() {
  // Static, so it survives the change of scene. ChooseRoad() reads it once and then shows the
  // sign-in buttons even to a guest.
  FrontendSceneMain::offersSignIn = true;
  SceneHelper::BackToFrontendMenu();
  NetworkHelper::ForgetWallet();
}

InputResult AvatarSceneMain::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3& screenPos) {
  lastTouchPos = screenPos;
  return InputResult::Override;
}

InputResult AvatarSceneMain::OnTouchMove(const Ray&, const Vector3& screenPos) {
  constexpr float kPixelsPerDegree = -3;
  if (CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter()) {
    // The divisor is negative, so a drag to the right lowers the angle: 30 pixels give 30 / -3 =
    // -10 degrees.
    player->targetAngle += (screenPos.x - lastTouchPos.x) / kPixelsPerDegree;
  }
  lastTouchPos = screenPos;
  return InputResult::Override;
}
