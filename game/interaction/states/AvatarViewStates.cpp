/*
 * Runs the screens on which the player views the avatar: changing, costume, trying on and beauty
 * shop. On entry each state gives the camera a matching state, makes room among the other widgets
 * and plays a sound, which is heard again on a normal exit. Horizontal drags pass through
 * AvatarTurning into the player's targetAngle. The beauty shop also turns the chair by the same
 * degrees, remembers the camera's yaw and the player's angle in Enter(), and gives them back in
 * Leave().
 */
#include "game/interaction/states/AvatarViewStates.h"

#include "engine/math/Numbers.h"
#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/WorldSceneData.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/avatar/AvatarChangeWidget.h"
#include "game/ui/screens/avatar/BeautyShopWidget.h"
#include "game/ui/screens/avatar/TryOnWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "game/world/props/SmallProps.h"
#include "game/world/rooms/IndoorWorkrooms.h"
#include "game/world/rooms/InteriorManager.h"
#include "game/world/rooms/ShopDisplay.h"

#include <algorithm>

template <class State>
static void ViewAvatarAs() {
  if (PlayerCamera* camera = PlayerCamera::Find()) camera->ChangeState(std::make_shared<State>());
}

float AvatarTurning::Move(const engine::Vector3& screenPos) {
  constexpr float kPixelsPerDegree = -3;
  // The new position is stored even if this move turns nothing, so the next move is measured from
  // here.
  engine::Vector3 before = std::exchange(lastTouchPos, screenPos);
  if (before == engine::Vector3()) return 0;  // the finger was already down when the state began
  // A move of 30 pixels to the right gives 30 / -3 = -10 degrees.
  float degrees = (screenPos.x - before.x) / kPixelsPerDegree;
  if (auto* player = AvatarManager::Instance().GetPlayerCharacter()) player->targetAngle += degrees;
  // Returned even if there is no player character, so that the caller can turn other things by the
  // same amount.
  return degrees;
}

InputResult UIStateAvatarView::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3& screenPos) {
  turning.Begin(screenPos);
  return InputResult::Fallback;
}

InputResult UIStateAvatarView::OnTouchMove(const Ray&, const Vector3& screenPos) {
  turning.Move(screenPos);
  return InputResult::Fallback;
}

void UIStateAvatarView::EnterDressingRoom() {
  if (engine::Ref<CharacterBase> player = AvatarManager::Instance().GetPlayerCharacter()) {
    // The callback holds a Ref and checks it again, because the character may be gone by the time
    // it runs.
    auto standStill = [player] {
      if (player) player->StopPathMove(true);
    };
    player->ReleasePropAndDoAction(player->object->Position(), standStill,
                                   ReleasePropOptions::SendSync | ReleasePropOptions::MandatoryRelease);
  }
  ViewAvatarAs<CameraStateMyCostume>();
  WidgetManager::Instance().Hide("Dialog Widget");
  ClearScreen();
}

void UIStateAvatarView::MakeRoomForShopping() {
  WidgetManager::Instance().Hide("Dialog Widget");
  if (auto* hud = MainHUDWidget::Find()) hud->ShrinkBottom(true);
  UIManager::Instance().HideSideWidgets(false, false);
}

void UIStateAvatarView::PlayPopSound() { SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false); }

void UIStateAvatarView::Announce() {
  PlayPopSound();
  DialogManager::Instance().ResetRangeEvents();
}

void UIStateChangeAvatar::Enter() {
  UIStateBase::Enter();
  EnterDressingRoom();
  WidgetManager::Instance().Show(AvatarChangeWidget::kID);
  Announce();
}

void UIStateChangeAvatar::Leave() {
  UIStateBase::Leave();
  WidgetManager::Instance().Hide(AvatarChangeWidget::kID);
  PlayPopSound();
}

void UIStateMyCostume::Enter() {
  UIStateBase::Enter();
  EnterDressingRoom();
  Announce();
}

void UIStateMyCostume::Leave() {
  UIStateBase::Leave();
  MainHUDWidget::SetDirtyNewIcon();
  PlayPopSound();
}

UIStateTryOn::UIStateTryOn(ShopDisplay* display) : UIStateAvatarView(UIState::TryOn), equipmentDP(display) {}

void UIStateTryOn::Enter() {
  UIStateBase::Enter();
  MakeRoomForShopping();
  Announce();
  UIManager::Instance().DeselectObject();
  // A player who is still walking would otherwise go on moving during the fitting.
  if (auto* player = AvatarManager::Instance().GetPlayerCharacter()) player->StopMove(true);
  ViewAvatarAs<CameraStateTryOn>();
  // Called last, because the screen may end this state.
  WidgetManager::Instance().Show<TryOnWidget>([this](TryOnWidget* screen) { screen->tryEquipmentDP = equipmentDP; });
}

void UIStateTryOn::Leave() {
  UIStateBase::Leave();
  WidgetManager::Instance().Hide(TryOnWidget::kID);
  PlayPopSound();
}

static engine::SceneObject* EnteredSalon() {
  return InteriorManager::Instance().FindObject(DataManager::Instance().GetWorldScene().InteriorID);
}

void UIStateBeautyShop::Enter() {
  UIStateBase::Enter();
  // Has to be read before the camera changes its state below, because Leave() restores this yaw.
  if (auto& view = GameManager::Scene->CameraController) currentYaw = view->currentSetting.yaw.value;
  ViewAvatarAs<CameraStateBeautyShop>();
  MakeRoomForShopping();
  WidgetManager::Instance().Show(BeautyShopWidget::kID);
  Announce();
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::UI_STATE_BEAUTYSHOP_ENTER);

  playerCharacter = AvatarManager::Instance().GetPlayerCharacter();
  // Saved before any drag can change it, so that Leave() can turn the player back.
  if (playerCharacter) playerAngle = playerCharacter->targetAngle;
  engine::SceneObject* room = EnteredSalon();
  // Room and chair are both optional. Without a chair chairMesh stays empty, and Update() does
  // nothing.
  if (auto* chair = room ? room->GetComponentInChildren<BeautyShopChair>() : nullptr)
    chairMesh = chair->object->Find("m");
  // The target starts at the present angle, so the chair rests until the first drag.
  if (chairMesh) chairMeshAngle = chairMesh->LocalAngles().y;
}

InputResult UIStateBeautyShop::OnTouchMove(const Ray&, const Vector3& screenPos) {
  // Only the target changes here. Update() brings the mesh towards it frame by frame.
  chairMeshAngle += turning.Move(screenPos);
  return InputResult::Fallback;
}

void UIStateBeautyShop::Update() {
  if (!chairMesh) return;
  Vector3 angles = chairMesh->LocalAngles();
  if (angles.y == chairMeshAngle) return;
  // The chair covers a share of the remaining angle in each frame: at 0.02 s the share is 0.2, so
  // 30 degrees shrink to 24. The limit of 1 keeps it from overshooting in frames longer than 0.1
  // s.
  angles.y = engine::LerpAngle(angles.y, chairMeshAngle, std::min(engine::Clock::DeltaTime() * 10, 1.0f));
  chairMesh->SetLocalAngles(angles);
}

void UIStateBeautyShop::Leave() {
  UIStateBase::Leave();
  // The state can end when there is no scene, so the camera steps below depend on `view`.
  engine::Ref<CameraController> view = GameManager::Scene ? GameManager::Scene->CameraController : nullptr;
  if (view) view->SetYaw(currentYaw);
  // The chair goes back to zero on all axes, not to the angle it had in Enter().
  if (chairMesh) chairMesh->SetLocalAngles({});
  if (playerCharacter) {
    playerCharacter->targetAngle = playerAngle;
    playerCharacter->ForceUpdatePhysics();
  }
  WidgetManager::Instance().Hide(BeautyShopWidget::kID);

  engine::SceneObject* room = EnteredSalon();
  // Everything from here to the leave event takes place only if the room still exists.
  if (!room) return;
  if (auto* salon = room->GetComponent<IndoorBeautyShop>()) {
    if (salon->frontWall) salon->frontWall->SetActive(true);
    if (salon->rearWall) salon->rearWall->SetActive(false);
  }
  // The indoor camera state is set before the look-at point, so that the point is applied to the
  // view that stays.
  ViewAvatarAs<CameraStateIndoor>();
  // The camera looks at a point between the player and the exit. Players who do not see the door mat think that the
  // room has no exit.
  if (Warp* exit = SceneHelper::FindExitWarp(); exit && view && playerCharacter)
    view->SetLookAtGround(engine::Lerp(playerCharacter->object->Position(), exit->object->Position(), 0.5f));
  // Comes after yaw and look-at point are set, and runs even if no exit was found.
  if (view) view->FlushCamera();
  PlayPopSound();
  // The player is released from the chair last, with no action to follow.
  if (playerCharacter)
    playerCharacter->ReleasePropAndDoAction(playerCharacter->object->Position(), {}, ReleasePropOptions::None);
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::UI_STATE_BEAUTYSHOP_LEAVE);
}
