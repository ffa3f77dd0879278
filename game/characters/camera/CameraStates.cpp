/*
 * Starts a camera state by applying the preset that belongs to its ID, then fits the live setting
 * to the scene. States that adjust the setting apply the preset first, since it would overwrite
 * their changes. Where something could hide a face or figure, a state lists possible yaws,
 * ClearView chooses a framing, and LookFrom() puts it into the live setting, which the controller
 * then follows. Setup() has to come before Enter(), which uses the controller without checking it.
 */
#include "game/characters/camera/CameraStates.h"

#include "engine/render/camera/Camera.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/ClearView.h"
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

#include <algorithm>
#include <cmath>

using engine::Vector3;

namespace {

// Shows a quarter of the way from the min to the max of the distance and height ranges.
constexpr float kWorkZoomRate = 1.25f;
constexpr float kFace = 1.1f;  // height of a face above the ground
constexpr float kWaist = 0.8f, kFigure = 0.6f;

// Drops the height, so that a slope between two characters does not affect the yaw.
Vector3 Level(const Vector3& direction) { return Vector3(direction.x, 0, direction.z).Normalized(); }

// Returns the yaw at which the camera sees the talker past the player, `aside` degrees beside the player's head. With a
// positive angle it looks over the left shoulder.
float YawPastPlayer(const Vector3& player, const Vector3& talker, float aside) {
  Vector3 view = engine::Quaternion::FromAxis(Vector3::Up(), aside) * Level(talker - player);
  // Yaw is counted from z towards x, hence the order of the arguments. A view along x gives 90.
  return std::atan2(view.x, view.z) * engine::kDegrees;
}

}  // namespace

void CameraState::Setup(PlayerCamera* playerCamera, CameraController* cameraController) {
  camera = playerCamera;
  controller = cameraController;
}

// The IDs of the states must match the values of E_CAMERA_STATE.
void CameraState::Enter() { controller->ApplyPreset(static_cast<E_CAMERA_STATE>(ID)); }

void CameraState::LookFrom(const CameraSetting& framing) {
  CameraSetting& live = controller->currentSetting;
  // Marks the yaw as fixed, so that SetYaw() does not remember it as the player's choice.
  live.yaw.enable = true;
  live.yaw.value = framing.yaw.value;
  // Only the min values are taken over, which are the distance and height at zoom rate 1.
  live.distanceRange.min = framing.distanceRange.min;
  live.heightRange.min = framing.heightRange.min;
}

// Looks for a yaw from which `seen` is visible in the part `free` of the picture. Returns true
// only if it has changed the live framing.
bool CameraState::LookPast(const Vector3& seen, float radius, const engine::Rect& free, bool mayGoNearer) {
  constexpr float kStep = 25, kFarthest = 150;
  auto framing = controller->GetCameraSetting(static_cast<E_CAMERA_STATE>(ID));
  // Films control the camera themselves.
  if (!framing || !controller->targetCamera || UIManager::Instance().IsCinematicMode()) return false;
  CameraSetting& live = controller->currentSetting;
  const CameraOptionFloat pitch = framing->xaw;  // kept, because the live pitch must not be inherited
  // Options that neither the preset nor its parents set are taken from the live setting, so that
  // the framing is complete.
  framing->InheritFrom(live);
  framing->xaw = pitch;
  const float usual = controller->isOutdoor ? controller->currentOutdoorYaw : controller->currentIndoorYaw;
  std::vector<float> yaws{usual};
  // Adds yaws on both sides, from 25 to 150 degrees away in steps of 25. With the usual one, there
  // are at most 13.
  for (float turn = kStep; turn <= kFarthest; turn += kStep) {
    for (float yaw : {usual + turn, usual - turn}) {
      // Rooms limit the yaw, because there is nothing to see from the other sides.
      const CameraOptionMinMax& range = live.yawRange;
      bool isAllowed = !range.enable || range.min == range.max || (yaw >= range.min && yaw <= range.max);
      if (isAllowed) yaws.push_back(yaw);
    }
  }
  ClearView view{.controller = *controller,
                 .framing = *framing,
                 .point = controller->GetLookAtPos(),
                 .seen = seen,
                 .radius = radius,
                 .free = free,
                 .mayGoNearer = mayGoNearer};
  CameraSetting chosen = view.Choose(yaws);
  // The preset's own view will do, so a running blend may go on.
  if (chosen.yaw.value == usual && chosen.distanceRange.min == framing->distanceRange.min) return false;
  // A blend that is still running would pull the chosen yaw and distance back to the preset's in
  // the next frames.
  controller->ResetPresetBlending();
  LookFrom(chosen);
  return true;
}

void CameraState::Flush() { controller->FlushCamera(); }

Vector3 CameraState::GetPosOnPlane(const Vector3& screenPos) const {
  // Limits the distance, because the ground at the horizon is endlessly far away.
  constexpr float kFlattest = 0.01f;
  engine::Ray ray = controller->targetCamera->ScreenRay(screenPos.XY());
  // Follows the ray down to height 0. From 10 units up, a direction with y -0.5 gets there after
  // 20 units. The limit keeps the length within 100 times the camera's height.
  return ray.At(ray.origin.y / std::max(std::abs(ray.direction.y), kFlattest));
}

void CameraState::OnTouchMove(const Vector3& screenFrom, const Vector3& screenTo) {
  if (!controller || !controller->targetCamera) return;
  Vector3 step = GetPosOnPlane(screenTo) - GetPosOnPlane(screenFrom);
  controller->BoostSpeed();
  // Moves the point against the finger, so that the ground seems to stick to it. This also drops
  // an object that the camera was following.
  controller->SetLookAtGround(controller->GetLookAtPos() - Vector3(step.x, 0, step.z));
}

void CameraStateIndoorInit::Enter() {
  engine::SceneObject* room =
      InteriorManager::Instance().FindObject(DataManager::Instance().GetWorldScene().InteriorID);
  if (auto setting = controller->GetCameraSetting(E_CAMERA_STATE::IndoorInit)) {
    // If the room is not found, the preset is applied without a room's options.
    controller->ApplyPreset(*setting, room ? room->GetComponent<TraitIndoorCamera>() : nullptr);
  }
}

void CameraStateTownArrive::Enter() {
  CameraState::Enter();
  if (CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter())
    controller->SetLookAtTarget(player->object);
  CameraSetting& live = controller->currentSetting;
  // Setting min and max to the same value makes height and distance independent of the zoom rate.
  auto standAt = [&live](float height, float distance, float yaw) {
    live.heightRange.min = live.heightRange.max = height;
    live.distanceRange.min = live.distanceRange.max = distance;
    live.yaw.value = yaw;
  };
  // The camera is put far away at once. The second framing is not flushed, so the camera flies in
  // from there.
  standAt(50, 100, 135);
  controller->FlushCamera();
  standAt(10, 18, 145);
  // Set after the flush, to make the flight slow. Once the speed has settled at 3, a frame of
  // 0.016 seconds covers about 5 percent of the remaining way.
  live.speed.value = 3;
}

void CameraStateTalk::Enter() {
  // The part of the picture above the speaker's text.
  constexpr engine::Rect kFree{0, 0.28f, 1, 0.72f};
  constexpr float kFaceRadius = 0.25f;
  CameraState::Enter();
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player) return;
  Vector3 playerPos = player->object->Position();
  auto* dialog = WidgetManager::Instance().Get<DialogWidget>();
  bool isOnThePhone = player->GetCurrentCharacterState() == E_CHARACTER_STATE::PHONE_ANSWER;
  // Without a visible partner there is no shoulder to look over, so the player alone is shown.
  if (isOnThePhone || !dialog || !dialog->talker || !controller->targetCamera) {
    controller->SetLookAtTarget(playerPos);
    LookPast(playerPos + Vector3::Up() * kFace, kFaceRadius, kFree, true);
    return;
  }
  Vector3 talkerPos = dialog->talker->object->Position();
  // The lines below write to the live setting, which a running blend would change again.
  controller->ResetPresetBlending();
  controller->currentSetting.yaw.enable = true;
  const auto& town = DataManager::Instance().Town;
  controller->SetLookAtTarget((playerPos + talkerPos) / 2, town && town->IsNftLand());

  // Looks over the shoulder that needs the shorter turn, unless something hides the talker there. If the talker is
  // hidden over both shoulders, looks more and more from the side. The camera may still be turning from the last talk,
  // so its real direction counts.
  Vector3 right = Level(controller->targetCamera->object->Right());
  // The result is positive if the player stands to the right of the talker in the present picture.
  float nearer = Dot(right, playerPos - talkerPos) >= 0 ? 1.0f : -1.0f;
  std::vector<float> yaws;
  for (float aside : {30.0f, 55.0f, 80.0f}) {
    // Gives six yaws, the nearer shoulder first at each angle, and the smallest angles first.
    for (float side : {nearer, -nearer}) yaws.push_back(YawPastPlayer(playerPos, talkerPos, aside * side));
  }
  // The point lies midway between the two, so `reach` is the distance from it to either of them.
  ClearView view{.controller = *controller,
                 .framing = controller->currentSetting,
                 .point = controller->GetLookAtPos(),
                 .reach = Distance(playerPos, talkerPos) / 2,
                 .seen = talkerPos + Vector3::Up() * kFace,
                 .radius = kFaceRadius,
                 .free = kFree,
                 .mayGoNearer = true};
  LookFrom(view.Choose(yaws));
}

void CameraStateEmotion::Enter() {
  constexpr engine::Rect kFree{0, 0, 0.66f, 1};  // the part beside the list of gestures
  CameraState::Enter();
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  if (player) LookPast(player->object->Position() + Vector3::Up() * kWaist, kFigure, kFree, true);
}

void CameraStateFitting::Enter() {
  constexpr float kFree = 0.5f;  // the part of the width that has to be free, around the player
  CameraState::Enter();
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  auto framing = controller->GetCameraSetting(static_cast<E_CAMERA_STATE>(ID));
  if (!player || !framing) return;
  // Turns the offset, from -1 to 1, into a share of the width and goes back by half the free part.
  // Offset 0 gives 0.25 to 0.75, and offset 0.5 gives 0.5 to 1.
  float left = (framing->viewportOffset.value.x + 1 - kFree) / 2;
  if (!LookPast(player->object->Position() + Vector3::Up() * kWaist, kFigure, {left, 0, kFree, 1}, false)) return;
  // Turns the player to the camera again, which has moved.
  player->UpdateTargetAngle(controller->RestingView().eye);
}

void CameraStateBeautyShop::Leave() {
  auto setting = controller ? controller->GetCameraSetting(E_CAMERA_STATE::Indoor) : std::nullopt;
  if (!setting) return;
  // Changes only this copy of the preset. With `flush`, ApplyPreset() shows the player at once
  // instead of blending.
  setting->lookAtPlayer = setting->flush = true;
  controller->ApplyPreset(*setting);
}

void CameraStateKickAnimal::Enter() {
  CameraState::Enter();
  // In another UI state the cast gives null, and the preset stays as applied.
  if (auto kick = std::dynamic_pointer_cast<UIStateKickAnimal>(UIManager::Instance().GetUIStateBase())) {
    controller->SetLookAtTarget(kick->GetViewTarget());
    controller->SetZoomRate(kWorkZoomRate);
  }
}

void CameraStateJoystick::Enter() {
  CameraState::Enter();
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  // Starts with the camera looking the way the player is turned, within the yaw limits of the
  // preset.
  if (player && UIManager::Instance().GetCurrentState() == UIState::Joystick) controller->SetYaw(player->targetAngle);
}

// `position` has to be set before this call, because it is read only once here.
void CameraStatePlayerWork::Enter() {
  CameraState::Enter();
  controller->SetLookAtGround(position);
  controller->SetZoomRate(kWorkZoomRate);
}

// `target` must also be set beforehand. If it is null, the camera looks at the last stored point.
void CameraStateMannequinCostume::Enter() {
  CameraState::Enter();
  controller->SetLookAtTarget(target.Get());
}
