#include "game/characters/camera/CameraStates.h"

#include "engine/render/camera/Camera.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/interaction/work/UIStateKickAnimal.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/rooms/InteriorManager.h"
#include "game/world/traits/marks/TraitIndoorCamera.h"

using engine::Vector3;

namespace {

constexpr float kWorkZoomRate = 1.25f;

CharacterBase* WatchedPlayer() { return AvatarManager::Instance().GetPlayerCharacter(); }

Vector3 Level(const Vector3& direction) { return Vector3(direction.x, 0, direction.z).Normalized(); }

// By how much the camera has to turn to look past the player's shoulder at the talker, on the side where it is.
float TurnForTalk(const engine::SceneObject& eye, const Vector3& player, const Vector3& talker) {
  constexpr float kPastTheShoulder = 30;
  Vector3 right = Level(eye.Right()), toPlayer = (player - talker).Normalized();
  float aside = Dot(right, toPlayer) >= 0 ? kPastTheShoulder : -kPastTheShoulder;
  Vector3 view = -(engine::Quaternion::FromAxis(Vector3::Up(), aside) * toPlayer);
  float angle = engine::Angle(Level(eye.Forward()), view);
  return Dot(right, view) >= 0 ? angle : -angle;
}

}  // namespace

void CameraState::Setup(PlayerCamera* playerCamera, CameraController* cameraController) {
  camera = playerCamera;
  controller = cameraController;
}

void CameraState::Enter() { controller->ApplyPreset(static_cast<E_CAMERA_STATE>(ID)); }

void CameraState::Flush() { controller->FlushCamera(); }

Vector3 CameraState::GetPosOnPlane(const Vector3& screenPos) const {
  // At the horizon the ground is endlessly far.
  constexpr float kFlattest = 0.01f;
  engine::Ray ray = controller->targetCamera->ScreenRay(screenPos.XY());
  return ray.At(ray.origin.y / std::max(std::abs(ray.direction.y), kFlattest));
}

void CameraState::OnTouchMove(const Vector3& screenFrom, const Vector3& screenTo) {
  if (!controller || !controller->targetCamera) return;
  Vector3 step = GetPosOnPlane(screenTo) - GetPosOnPlane(screenFrom);
  controller->BoostSpeed();
  controller->SetLookAtGround(controller->GetLookAtPos() - Vector3(step.x, 0, step.z));
}

void CameraStateIndoorInit::Enter() {
  engine::SceneObject* room =
      InteriorManager::Instance().FindObject(DataManager::Instance().GetWorldScene().InteriorID);
  if (auto setting = controller->GetCameraSetting(E_CAMERA_STATE::IndoorInit)) {
    controller->ApplyPreset(*setting, room ? room->GetComponent<TraitIndoorCamera>() : nullptr);
  }
}

void CameraStateTownArrive::Enter() {
  CameraState::Enter();
  if (CharacterBase* player = WatchedPlayer()) controller->SetLookAtTarget(player->object);
  CameraSetting& live = controller->currentSetting;
  auto standAt = [&live](float height, float distance, float yaw) {
    live.heightRange.min = live.heightRange.max = height;
    live.distanceRange.min = live.distanceRange.max = distance;
    live.yaw.value = yaw;
  };
  standAt(50, 100, 135);
  controller->FlushCamera();
  standAt(10, 18, 145);
  live.speed.value = 3;
}

void CameraStateTalk::Enter() {
  CameraState::Enter();
  CharacterBase* player = WatchedPlayer();
  if (!player) return;
  Vector3 playerPos = player->object->Position();
  auto* dialog = WidgetManager::Instance().Get<DialogWidget>();
  bool isOnThePhone = player->GetCurrentCharacterState() == E_CHARACTER_STATE::PHONE_ANSWER;
  if (isOnThePhone || !dialog || !dialog->talker || !controller->targetCamera) {
    return controller->SetLookAtTarget(playerPos);
  }
  Vector3 talkerPos = dialog->talker->object->Position();
  controller->ResetPresetBlending();
  controller->currentSetting.yaw.enable = true;
  controller->currentSetting.yaw.value += TurnForTalk(*controller->targetCamera->object, playerPos, talkerPos);
  const auto& town = DataManager::Instance().Town;
  controller->SetLookAtTarget((playerPos + talkerPos) / 2, town && town->IsNftLand());
}

void CameraStateBeautyShop::Leave() {
  auto setting = controller ? controller->GetCameraSetting(E_CAMERA_STATE::Indoor) : std::nullopt;
  if (!setting) return;
  setting->lookAtPlayer = setting->flush = true;
  controller->ApplyPreset(*setting);
}

void CameraStateKickAnimal::Enter() {
  CameraState::Enter();
  if (auto kick = std::dynamic_pointer_cast<UIStateKickAnimal>(UIManager::Instance().GetUIStateBase())) {
    controller->SetLookAtTarget(kick->GetViewTarget());
    controller->SetZoomRate(kWorkZoomRate);
  }
}

void CameraStateJoystick::Enter() {
  CameraState::Enter();
  CharacterBase* player = WatchedPlayer();
  if (player && UIManager::Instance().GetCurrentState() == UIState::Joystick) controller->SetYaw(player->targetAngle);
}

void CameraStatePlayerWork::Enter() {
  CameraState::Enter();
  controller->SetLookAtGround(position);
  controller->SetZoomRate(kWorkZoomRate);
}

void CameraStateMannequinCostume::Enter() {
  CameraState::Enter();
  controller->SetLookAtTarget(target.Get());
}
