#include "game/characters/camera/CameraStates.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/camera/Camera.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/foundation/LayerDef.h"
#include "game/interaction/work/UIStateKickAnimal.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/rooms/InteriorManager.h"
#include "game/world/traits/marks/TraitIndoorCamera.h"

#include <algorithm>
#include <cmath>

using engine::Vector3;

namespace {

constexpr float kWorkZoomRate = 1.25f;

CharacterBase* WatchedPlayer() { return AvatarManager::Instance().GetPlayerCharacter(); }

Vector3 Level(const Vector3& direction) { return Vector3(direction.x, 0, direction.z).Normalized(); }

// From where the talker is seen past the player, so many degrees beside their head. Positive is over the right shoulder.
float YawPastPlayer(const Vector3& player, const Vector3& talker, float aside) {
  Vector3 view = engine::Quaternion::FromAxis(Vector3::Up(), aside) * Level(talker - player);
  return std::atan2(view.x, view.z) * engine::kDegrees;
}

// Where the eye comes to rest with that yaw. Talks are seen from near, where the ranges have their min.
Vector3 EyeAt(const CameraController& controller, float yaw) {
  const CameraSetting& live = controller.currentSetting;
  auto turn = engine::Quaternion::FromAngles({live.xaw.value, yaw, 0});
  return controller.GetLookAtPos() + Vector3::Up() * live.heightRange.min -
         turn * Vector3::Forward() * live.distanceRange.min;
}

// Whether no house and no lamp stands between the eye and that face.
bool IsInSight(const Vector3& eye, const CharacterBase& player, const engine::SceneObject& talker) {
  constexpr float kFace = 1.1f, kWidth = 0.25f;
  Vector3 way = talker.Position() + Vector3::Up() * kFace - eye;
  constexpr auto kSolid = static_cast<int>(LayerDef::maskForProp | LayerDef::maskForTouable);
  auto hits =
      engine::Physics::SphereCastAll({eye, way.Normalized()}, kWidth, way.Length(), kSolid, engine::Triggers::Ignore);
  return std::ranges::all_of(hits, [&](const engine::RayHit& hit) {
    const engine::SceneObject* thing = hit.collider->object;
    return thing->IsChildOf(&talker) || thing->IsChildOf(player.object);
  });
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
  const engine::SceneObject& talker = *dialog->talker->object;
  Vector3 talkerPos = talker.Position();
  controller->ResetPresetBlending();
  controller->currentSetting.yaw.enable = true;
  const auto& town = DataManager::Instance().Town;
  controller->SetLookAtTarget((playerPos + talkerPos) / 2, town && town->IsNftLand());

  // The shorter way round, unless something stands before the talker there; from the side when it does so over both
  // shoulders. It may still be turning from the last talk.
  constexpr float kPastTheShoulder = 30, kFromTheSide = 80;
  Vector3 right = Level(controller->targetCamera->object->Right());
  float nearer = Dot(right, playerPos - talkerPos) >= 0 ? 1.0f : -1.0f;
  float yaws[] = {kPastTheShoulder * nearer, -kPastTheShoulder * nearer, kFromTheSide * nearer, -kFromTheSide * nearer};
  for (float& yaw : yaws) yaw = YawPastPlayer(playerPos, talkerPos, yaw);
  auto isFree = [&](float yaw) { return IsInSight(EyeAt(*controller, yaw), *player, talker); };
  auto free = std::ranges::find_if(yaws, isFree);
  controller->currentSetting.yaw.value = free == std::end(yaws) ? yaws[0] : *free;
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
