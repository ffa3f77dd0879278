/*
 * Walks the player's character with an on-screen stick, while another finger turns the camera or
 * two free fingers zoom it. Enter looks up the character, cameras and widget that the touch code
 * relies on; Leave ends the timer and the fade. OnTouchTwo stores the positions, handles a finger
 * that came down or went up, then steers or pinches, and at last turns the camera. The stick's
 * owner, the touch times and the last positions go by finger number, but `poses` goes by place in
 * the touch list. A quick tap on a usable object ends the state and then runs its action.
 */
#include "game/interaction/states/UIStateJoystick.h"

#include "engine/math/Numbers.h"
#include "engine/math/Quaternion.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/reactive/Scheduler.h"
#include "engine/render/camera/Camera.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/characters/input/VrModeController.h"
#include "game/characters/states/BasicStates.h"
#include "game/core/GameManager.h"
#include "game/foundation/LayerDef.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/TargetActionController.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/JoyStickWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/play/TouchableFX.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr std::string_view kStick = JoyStickWidget::kID, kStickExit = "ExitJoystickButton";
constexpr float kStickExitFadeSeconds = 0.5f;
constexpr double kStickExitStaySeconds = 3;

constexpr float kStickDeadPixels = 0.6f;
constexpr float kStickReach = 4;  // how many cells ahead the character aims when the knob is at the rim
constexpr float kGroundRayHeight = 5, kGroundRayLength = 200;
// Only the nearer part of the way is probed, because each step counts as a longer one. The next frame probes again.
constexpr float kProbeStep = 0.2f, kProbeStepCounts = 0.5f;

constexpr double kQuickTapSeconds = 0.1;
constexpr float kQuickTapRadius = 0.1f, kQuickTapReach = 100;

constexpr float kSteeringTilt = 19;
constexpr float kPixelsPerDegree = 3;
constexpr float kTiltingDragDegrees = 75;

bool IsFingerAt(const engine::Vector3& position) { return position != engine::Vector3(); }

// Returns the index of this finger in the list of touches, or -1 if it is not among the first two. A finger keeps its
// number when an earlier one is lifted, but moves up in the list.
int PositionIndexOf(int finger) {
  // With fingers 0 and 1 down, suppose finger 0 is lifted. Finger 1 is then the first entry, so
  // this returns 0 for it and its position is in `poses[0]`.
  const auto& touches = engine::Input::Touches();
  for (std::size_t i = 0; i < touches.size() && i < 2; ++i) {
    if (touches[i].finger == finger) return static_cast<int>(i);
  }
  return -1;
}

bool CanSteerOnto(engine::Vector2 place) {
  GridPos cell = MathFunctions::GetGridPosByLogicPos(place);
  return GridSystem::Instance().IsWalkableJoystick(true, cell.gridX, cell.gridY);
}

}  // namespace

void UIStateJoystick::Enter() {
  UIStateBase::Enter();
  UIManager::Instance().DeselectObject();
  characterController = AvatarManager::Instance().GetPlayerCharacter();
  cameraController = GameManager::Scene->CameraController;
  mainCamera = GameManager::Scene->MainCamera();
  if (PlayerCamera* camera = PlayerCamera::Find()) camera->ChangeState(std::make_shared<CameraStateJoystick>());

  WidgetManager& widgets = WidgetManager::Instance();
  widget = widgets.Show<JoyStickWidget>(kStick);
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->ShrinkJoystick();
  UIManager::Instance().HideSideWidgets(false, false);
  if (widget) widget->SetThumBgActive(false);
  if (cameraController) cameraController->currentSetting.xaw.value = kSteeringTilt;

  if (auto player = characterController) {
    GOHelper::GetOrAddComponent<VrModeController>(player->object)->SetIsVrMode(true);
    // The captured reference is tested again inside, in case the character is gone by the time
    // this runs.
    auto stand = [player] {
      if (player) player->ChangeState(std::make_shared<CharacterStateIdle>());
    };
    if (player->GetCurrentCharacterState() != E_CHARACTER_STATE::IDLE &&
        !player->ReleasePropAndDoAction(player->object->Position(), stand, ReleasePropOptions::MandatoryRelease)) {
      // The player can still leave this state with the HUD's button.
      return engine::LogError("Can not ReleaseProp and change to idle");
    }
    player->StopMove(false);
    player->StopPathMove(false);
  }
  ShrinkMainHUD();
  widgets.Show(kStickExit);
  // The button starts invisible, which matches the initial `exitAlpha_` of 0, so
  // ResetButtonHideTimer can fade it in.
  if (auto* panel = widgets.Get<engine::Panel>(kStickExit)) panel->alpha = 0;
  ResetButtonHideTimer();
}

void UIStateJoystick::Leave() {
  UIStateBase::Leave();
  WidgetManager::Instance().Hide(kStick);
  if (MainHUDWidget* hud = MainHUDWidget::Find()) {
    hud->GetTopMenu()->GetJoystickTarget()->At("Icon")->GetComponent<engine::Sprite>()->spriteName = "Joystick_Entry";
    hud->GetTopMenu()->GetCamera()->SetActive(false);
    hud->GetViewButtonTarget()->GetComponent<engine::Sprite>()->color = engine::Color::FromBytes(255, 255, 255);
  }
  // The timer's callback holds a bare pointer to this state, so it must not fire once the state
  // has been left.
  disposables.End();
  engine::Tweens::Cancel(tweenID);
  if (characterController) {
    characterController->StopMove(false);
    // However this state ends, the reports of the character's position to the other players end, too.
    auto* reports = characterController->GetComponent<VrModeController>();
    if (reports && reports->IsVrMode()) reports->SetIsVrMode(false);
  }
  WidgetManager::Instance().Hide(kStickExit);
}

// Catches a stick whose finger vanished without a last call of OnTouchTwo. The character would
// otherwise walk on.
void UIStateJoystick::Update() {
  UIStateBase::Update();
  if (charactorMoving && engine::Input::Touches().empty()) StopStick();
}

void UIStateJoystick::FadeButton(float alpha) {
  // This is called again and again while a finger is down, so the same value starts no new fading.
  if (std::exchange(exitAlpha_, alpha) == alpha) return;
  // The ID is zeroed along with the cancelling, so no stale one is left if the panel is gone. The
  // new fade starts at the panel's present alpha: a button caught at 0.5 goes on from there
  // without a jump.
  engine::Tweens::Cancel(std::exchange(tweenID, 0));
  auto* panel = WidgetManager::Instance().Get<engine::Panel>(kStickExit);
  if (!panel) return;
  auto step = [panel](float value) { panel->alpha = value; };
  tweenID = engine::Tweens::Value(panel->object, panel->alpha, alpha, kStickExitFadeSeconds, step).Id();
}

// The earlier timer is dropped first, so the three seconds count from the latest call. Otherwise
// the button would fade out three seconds after the first touch, even during steering.
void UIStateJoystick::ResetButtonHideTimer() {
  disposables.Clear();
  FadeInButton();
  engine::Scheduler::MainThread().Schedule(kStickExitStaySeconds, [this] { FadeOutButton(); }).EndWith(disposables);
}

InputResult UIStateJoystick::OnTouchTwo(const Vector3& pos0, const Vector3& pos1, bool start0, bool start1, bool end0,
                                        bool end1) {
  constexpr auto kTaken = InputResult::OverrideAndReturn;
  if (!characterController || !cameraController || !mainCamera) return kTaken;
  if (!widget) widget = WidgetManager::Instance().Get<JoyStickWidget>(kStick);
  poses = {pos0, pos1};
  // A finger that is just being lifted may have no position any more. Its last one is kept then,
  // because EndTouch needs it to find what was tapped.
  for (int finger : {0, 1}) {
    int index = PositionIndexOf(finger);
    if (index >= 0 && IsFingerAt(poses[index])) prePoses[finger] = poses[index];
  }

  int newcomer = start0 ? 0 : 1;
  int newIndex = start0 || start1 ? PositionIndexOf(newcomer) : -1;
  if (newIndex >= 0 && IsFingerAt(poses[newIndex])) {
    BeginTouch(newcomer);
  } else if ((end0 || end1) && EndTouch(end0 ? 0 : 1)) {
    return kTaken;
  }

  // If the character still counts as moving after the next check, `stick` is 0 or 1. Indexing
  // `poses` with it and taking `1 - stick` as the other finger rely on that.
  int stick = GetMovingIdx();
  if (charactorMoving && (stick < 0 || !IsFingerAt(poses[stick]))) StopStick();
  int turning = IsFingerAt(pos0) ? 0 : 1;
  if (charactorMoving) {
    engine::Vector2 drag = (poses[stick] - joystickCenterPos).XY();
    // So short a drag gives no dependable direction. Returning here also skips the camera and the
    // exit button's timer.
    if (drag.Length() <= kStickDeadPixels) return kTaken;
    Steer(drag);
    zooming = false;
    turning = 1 - stick;
  } else {
    Pinch();
  }

  // Passing zero clears `lastRotPos`, so the next position only sets a new starting point. Without
  // this, the camera would jump by the distance between the lifted finger and the next one, or by
  // the whole way a finger moved during a pinch.
  bool isLifted = (end0 && PositionIndexOf(0) == turning) || (end1 && PositionIndexOf(1) == turning);
  TurnCamera(zooming || isLifted ? Vector3() : poses[turning]);
  ResetButtonHideTimer();
  return kTaken;
}

// IsStartWithThumb stands first in the condition although it may move the stick: while a finger
// holds the stick, it leaves the centre alone. The time is noted for a finger on either half of
// the screen, since both can tap.
void UIStateJoystick::BeginTouch(int finger) {
  if (IsStartWithThumb(prePoses[finger]) && !charactorMoving) {
    charactorMoving = true;
    movePosIndex = finger;
  }
  touchTimeDic[finger] = engine::Clock::RealTime();
}

bool UIStateJoystick::EndTouch(int finger) {
  if (charactorMoving && movePosIndex == finger) StopStick();
  auto began = std::exchange(touchTimeDic[finger], std::nullopt);
  if (!began || engine::Clock::RealTime() - *began >= kQuickTapSeconds) return false;
  Vector3 screenPos = prePoses[finger];
  // A tap on a button is not meant for what stands behind it.
  if (engine::InterfaceInput::ObjectAt(screenPos.XY())) return false;

  Ray ray = mainCamera->ScreenRay(screenPos.XY());
  auto hit =
      engine::Physics::SphereCast(ray, kQuickTapRadius, kQuickTapReach, static_cast<int>(LayerDef::maskForTouable));
  engine::Ref<engine::SceneObject> target = hit ? GOHelper::FindTouchableObject(hit.collider->object) : nullptr;
  ActionState offer;
  if (!CheckShouldQuitState(target, ray, screenPos, offer)) return false;
  // From here on, only local values are used, and DoEndActon is static, because the change of
  // state ends this one. The true result makes OnTouchTwo return at once for the same reason.
  UIManager::Instance().SelectTargetInJoystick(target.Get());
  UIManager::Instance().ChangeToBasicState();
  DoEndActon(target, offer);
  return true;
}

// On a screen 1920 pixels wide, x = 960 still belongs to the stick and 961 does not. A stick that
// is already shown or held keeps its centre, so a second finger on the left cannot shift it.
bool UIStateJoystick::IsStartWithThumb(const Vector3& screenPos) {
  engine::Camera* camera = WidgetManager::Instance().GetCamera();
  if (!widget || !camera || screenPos.x > static_cast<float>(engine::Screen::Width() / 2)) return false;
  if (widget->thumbBG->IsActiveSelf() || movePosIndex >= 0) return true;
  // Using the stick's own depth keeps its distance from the interface camera, so it only moves
  // across the screen.
  float depth = camera->WorldToScreen(widget->thumbBG->Position()).z;
  widget->SetStartPos(camera->ScreenToWorld({screenPos.x, screenPos.y, depth}));
  joystickCenterPos = screenPos;
  return true;
}

int UIStateJoystick::GetMovingIdx() const { return charactorMoving ? PositionIndexOf(movePosIndex) : -1; }

void UIStateJoystick::Steer(engine::Vector2 drag) {
  if (!widget) return;
  widget->SetThumBgActive(true);
  widget->SetThumbByDir(drag);

  // With x as the first argument, up is 0 and angles grow clockwise. A drag to the right gives 90;
  // one to the left gives -90, which wraps to 270.
  float angle = engine::Repeat(std::atan2(drag.x, drag.y) * engine::kDegrees, 360);
  Vector3 ahead = engine::Quaternion::FromAxis(cameraController->object->Up(), angle) * mainCamera->object->Forward();
  // With a threshold of 100, a drag of 50 aims 2 cells ahead and one of 100 aims 4. The check
  // avoids a division by zero and leaves the aim at the feet.
  float reach = widget->threshold > 0 ? drag.Length() / widget->threshold * kStickReach : 0;
  Vector3 feet = characterController->object->Position();
  // The ray starts above the feet and runs down through the aimed point, so the goal gets the real
  // height of the ground. If it meets no ground, no new walking target is set.
  Vector3 above = feet + Vector3::Up() * kGroundRayHeight;
  Vector3 aim = feet + Vector3(ahead.x, 0, ahead.z).Normalized() * reach;
  Ray ray{above, (aim - above).Normalized()};
  if (auto ground = engine::Physics::Raycast(ray, kGroundRayLength, static_cast<int>(LayerDef::maskForGround))) {
    WalkTowards(ground.point);
  }
  // The character faces the stick's direction even if it cannot walk there.
  characterController->targetAngle = engine::Repeat(angle + cameraController->currentSetting.yaw.value, 360);
  characterController->directionChanged = true;
}

// Sets a new target on each call, so the character follows the stick as it moves. In a state that
// cannot walk or that is tied to a prop, nothing happens here, but Steer still turns the
// character.
void UIStateJoystick::WalkTowards(const Vector3& goal) {
  CharacterBase& player = *characterController.Get();
  E_CHARACTER_STATE state = player.GetCurrentCharacterState();
  if (!CharacterHelper::IsWalkableState(state) || CharacterHelper::IsPropAttachedState(state)) return;
  // A character that dances stops dancing, as after a tap on the ground.
  if (state == E_CHARACTER_STATE::PLAY_ANIM) player.ChangeState(std::make_shared<CharacterStateIdle>());

  Vector3 probe = player.object->Position();
  Vector3 direction = (goal - probe).Normalized();
  // The way to the previous target was only probed in part, so the target itself may be blocked.
  engine::Vector2 lastGood = CanSteerOnto(player.targetPosition) ? player.targetPosition : player.currentPosition;
  // For a goal 4 units away, `left` runs from 4 down to 0.5 in 8 steps of 0.2, so the nearest 1.6
  // units are probed.
  for (float left = engine::Distance(probe, goal); left > 0; left -= kProbeStepCounts) {
    probe += direction * std::min(left, kProbeStep);
    engine::Vector2 place = MathFunctions::GetLogicPosByPhysicPos(probe);
    if (!CanSteerOnto(place)) {
      // The last free place becomes the target, so the character walks up to the obstacle but not
      // into it.
      player.UpdateTargetPosition(lastGood);
      if (state == E_CHARACTER_STATE::IDLE) player.ChangeCharacterAnimation("walk01");
      return;
    }
    lastGood = place;
  }
  player.UpdateTargetPosition(goal);
}

// The stick is released before the checks, so the next finger can take it even if the character or
// the widget is gone. Hiding the background also lets IsStartWithThumb choose a new centre.
void UIStateJoystick::StopStick() {
  movePosIndex = -1;
  charactorMoving = false;
  if (characterController) {
    characterController->ChangeCharacterAnimation("idle01");
    characterController->StopMove(false);
  }
  if (!widget) return;
  widget->SetThumBgActive(false);
  widget->SetThumbByDir({});
}

void UIStateJoystick::Pinch() {
  zooming = IsFingerAt(poses[0]) && IsFingerAt(poses[1]);
  // The distance is stored even while zooming is not allowed, so allowing it again causes no jump.
  // On the first call of a pinch `before` is 0 and the rate stays. Moving the fingers from 200 to
  // 250 pixels apart then multiplies it by 0.8.
  float before = std::exchange(zoomDistance, zooming ? engine::Distance(poses[0].XY(), poses[1].XY()) : 0);
  const CameraSetting& setting = cameraController->currentSetting;
  if (!zooming || !setting.zoomEnabled || !UIManager::Instance().IsAllowZoom()) return;
  float rate = setting.zoomRate.value * (before > 0 && zoomDistance > 0 ? before / zoomDistance : 1);
  cameraController->userControlledZoomRate = rate;
  cameraController->SetZoomRate(rate);
}

void UIStateJoystick::TurnCamera(const Vector3& screenPos) {
  Vector3 before = std::exchange(lastRotPos, screenPos);
  const CameraSetting& setting = cameraController->currentSetting;
  if (!IsFingerAt(screenPos) || !IsFingerAt(before) || setting.rotateDisable) return;
  Vector3 step = screenPos - before;
  // Each step changes only one axis, and only a steep one tilts. A step of (3, 12) has about 76
  // degrees and lowers the tilt by 4; one of (3, 9) has about 72 and raises the yaw by 1.
  if (std::atan2(std::abs(step.y), std::abs(step.x)) * engine::kDegrees >= kTiltingDragDegrees) {
    cameraController->SetXaw(setting.xaw.value - step.y / kPixelsPerDegree);
  } else {
    cameraController->SetYaw(setting.yaw.value + step.x / kPixelsPerDegree);
  }
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->UpdateCompass();
}

// For a TouchableFX, `result` stays Unavailable, so DoEndActon clicks the effect and runs no
// action. A tap that hits no target leaves the state running.
bool UIStateJoystick::CheckShouldQuitState(engine::Ref<engine::SceneObject>& target, const Ray& ray,
                                           const Vector3& screenPos, ActionState& result) {
  result = ActionState::Unavailable;
  if (!GameManager::IsTownActive() || !target) return false;
  if (target->GetComponent<TouchableFX>()) return true;
  result = UIManager::Instance().ActionCtrl->QueryAvailableActions(ray, screenPos, target);
  return result != ActionState::Unavailable;
}

// The town and the target are checked again, because the state has changed since the tap was
// judged.
void UIStateJoystick::DoEndActon(engine::Ref<engine::SceneObject> target, ActionState state) {
  if (!GameManager::IsTownActive() || !target) return;
  if (auto* effect = target->GetComponent<TouchableFX>()) effect->OnClick();
  UIManager& ui = UIManager::Instance();
  if (state == ActionState::Active || state == ActionState::Inactive) {
    if (ui.IsAllowSelectedFX(target.Get())) SceneHelper::SelectVFX::Play(target.Get());
    ui.SetUserInteractionZoomRate();
    ui.ActionCtrl->OnSelect(target.Get());
  } else if (state == ActionState::RunAsDefault && !ui.ActionCtrl->AvailableActions.empty()) {
    ui.SetUserInteractionZoomRate();
    // The entry is copied out of the list, so the call does not depend on the list staying the
    // same while the action runs.
    auto action = ui.ActionCtrl->AvailableActions.front();
    action->Run();
  }
}
