/*
 * Runs an action once the camera has turned to a target and the player has walked there. Update()
 * drives the steps: it lets one frame pass, waits for the camera, calls Approach(), and after
 * Arrive() waits for a short pause before DoAction(). The walk itself isn't polled; its callbacks
 * lead to Arrive() or, if it is cancelled, to the basic state.
 */
#include "game/interaction/states/UIStateFocusTargetAndMoveTo.h"

#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/world/CachedSceneObjects.h"

namespace {

constexpr double kPauseBeforeAction = 0.3;

bool IsCameraAtRest() {
  // A missing controller counts as being at rest, or the state would wait for it forever.
  auto& controller = GameManager::Scene->CameraController;
  return !controller || controller->isIdle;
}

}  // namespace

UIStateFocusTargetAndMoveTo::UIStateFocusTargetAndMoveTo(engine::SceneObject* target, float stopDistance, Action action,
                                                         State state)
    : UIStateBase(UIState::FocusTargetAndMoveTo),
      target(target),
      stopDistance(stopDistance),
      action(std::move(action)),
      state(state) {}

void UIStateFocusTargetAndMoveTo::Enter() {
  UIStateBase::Enter();
  WidgetManager::Instance().Hide("Dialog Widget");
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->ShrinkBottom(true);
  UIManager::Instance().HideSideWidgets(false, false);
  if (PlayerCamera* camera = PlayerCamera::Find()) camera->ChangeState(std::make_shared<CameraStateTargetFocus>());
  if (target) {
    if (auto& controller = GameManager::Scene->CameraController) controller->SetLookAtTarget(target.Get());
    // The target stops walking, so that the player isn't sent to a place it is about to leave.
    if (auto* npc = target->GetComponent<CharacterBase>()) npc->StopPathMove(false);
  }
  state = State::WaitForCameraUpdate;
}

void UIStateFocusTargetAndMoveTo::Update() {
  if (state == State::WaitForCameraUpdate) {
    // The camera needs a frame to notice that it has to move. Until then it counts as idle.
    state = State::WaitForFocus;
  } else if (state == State::WaitForFocus && IsCameraAtRest()) {
    Approach();
  } else if (state == State::DoAction && IsCameraAtRest() && engine::Clock::RealTime() > actionTimeAt) {
    DoAction();
  }
}

void UIStateFocusTargetAndMoveTo::Approach() {
  // Set before the walk begins: if the player is already there and `onReached` comes at once, a
  // later assignment would overwrite DoAction and the action would never run.
  state = State::WaitForMove;
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  // Without a player or a target there is nobody to wait for, so the action runs without the walk.
  if (!target || !player) return Arrive();

  auto onReached = WhileCurrent([this] { Arrive(); });
  auto onCanceled = WhileCurrent([] { UIManager::Instance().ChangeToBasicState(); });
  if (stopDistance == 0) {
    player->MoveToTransform(target.Get(), true, onReached, onCanceled, ReleasePropOptions::None, MoveToOptions::None);
  } else {
    player->MoveTo(target->Position(), stopDistance, onReached, onCanceled, ReleasePropOptions::None);
  }
}

void UIStateFocusTargetAndMoveTo::Arrive() {
  state = State::DoAction;
  // An arrival at 20.0 lets the action run in the first frame after 20.3 in which the camera
  // rests.
  actionTimeAt = engine::Clock::RealTime() + kPauseBeforeAction;
}

void UIStateFocusTargetAndMoveTo::DoAction() {
  // The action may replace this state, yet `Invalid` is read afterwards, so `self` keeps the
  // object alive until then.
  auto self = UIManager::Instance().GetUIStateBase();
  // Cleared before the call, so that Update() can't start the action a second time.
  state = State::None;
  if (action) action(target.Get());
  // If the action has not begun another state, this one ends here.
  if (!Invalid) UIManager::Instance().ChangeToBasicState();
}
