/*
 * Drives the player's own character from touches, events and its move type. Touches arrive through
 * the InputManager, with which Start registers and from which OnDestroy withdraws. A touch that
 * travels far enough becomes a camera drag; one that does not becomes a tap, which OnTap turns
 * into fishing, walking or getting up. The touch handlers share `dragging` and
 * `lastCameraDragTime`, and they return Fallback in each case. World and widget events change the
 * character's state directly or after a move.
 */
#include "game/characters/PlayerCharacter.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/characters/displays/Lantern.h"
#include "game/characters/input/InputManager.h"
#include "game/characters/states/ActionStates.h"
#include "game/characters/states/BasicStates.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/core/events/EventBase.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/npc/dialog/Talk.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/fishing/FishingMessageWidget.h"
#include "game/ui/screens/fishing/FishingRodWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fish/WildFishManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Fish.h"
#include "schema/design/Level.h"
#include "schema/design/Npc.h"

static const engine::Declares<PlayerCharacter, CharacterBase> declaredPlayerCharacter(
    "PlayerCharacter", [](auto& type) {
      type.Field("canRun", &PlayerCharacter::canRun);
      type.Field("playerMoveSpeed", &PlayerCharacter::playerMoveSpeed);
      type.Field("flashLight", &PlayerCharacter::flashLight);
      type.Operation("OnTouch", &PlayerCharacter::OnTouch);
    });

namespace {

constexpr double kSecondsOfDragging = 7;

// Without a main camera the result is an empty hit, so callers handle that case just like a ray
// that meets nothing.
engine::RayHit CastThroughScreen(engine::Vector2 point, float reach, std::uint32_t layerMask) {
  const engine::Camera* camera = GameManager::Scene->MainCamera();
  if (!camera) return {};
  return engine::Physics::Raycast(camera->ScreenRay(point), reach, static_cast<int>(layerMask));
}

// Shows rings on the water, for a tap that does not lead to fishing.
void ShowRipples(const engine::Vector3& spot) {
  auto* rings =
      ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_TargetFishingA02", GameManager::Scene->FXGroup.Get());
  if (rings) rings->SetPosition(spot);
}

// The object that marks the fishing spot serves twice: the camera looks at it, and the rod widget
// is shown for it. The habitat is set only if the widget could be shown.
void OfferRods(CameraController* camera, const engine::Vector3& spot, Kivra::Blueprint::FishHabitat habitat) {
  engine::SceneObject* target = UIManager::Instance().SetFishingTarget(spot);
  if (camera) camera->SetLookAtTarget(target);
  WidgetManager::Instance().Show("BackscreenEmpty");
  if (auto* rods = WidgetManager::Instance().Show<FishingRodWidget>(target)) {
    rods->habitat = habitat;
  }
}

}  // namespace

void PlayerCharacter::Awake() {
  CharacterBase::Awake();
  InitBones("human", Kivra::Blueprint::Gender::Both);
}

void PlayerCharacter::Start() {
  CharacterBase::Start();
  InputManager::Instance().AddInputListener(*this, false);
  moveSpeed = playerMoveSpeed;
  moveType = MoveType::UserControlled;
  ImmediatePartsLoading = true;
  // The target starts where the character stands, so no walk is pending when the scene opens.
  targetPosition = currentPosition;
  SetAnimationSpeed(1);
  if (!object->Find("_FX")) engine::SceneObject::New("_FX", object);
}

void PlayerCharacter::OnDestroy() {
  InputManager::Instance().RemoveInputListener(*this);
  CharacterBase::OnDestroy();
}

// Movement runs before the base update here, whereas FriendCharacter does it the other way round.
// Fixed, UI and Undefined have no branch, so then only the base update runs.
void PlayerCharacter::Update() {
  if (moveType == MoveType::UserControlled) {
    EndIdleForEmotion();
  } else if (moveType == MoveType::Waypoint) {
    UpdateWaypoint(engine::Clock::DeltaTime());
  } else if (moveType == MoveType::Follow) {
    CheckForFollow(followTarget.Get());
  } else if (moveType == MoveType::Path) {
    FollowPath(engine::Clock::DeltaTime());
  }
  CharacterBase::Update();
}

void PlayerCharacter::CheckForFollow(PhysicalObject* target) {
  E_CHARACTER_STATE state = GetCurrentCharacterState();
  if (!target || (state != E_CHARACTER_STATE::IDLE && state != E_CHARACTER_STATE::IDLE_SPECIAL_ACTION)) return;
  float distance = engine::Distance(currentPosition, target->currentPosition);
  // Following starts from 2 up to 5, or when the two are closer than 0.8. Between 0.8 and 2 the
  // character is content where it is, and from 5 on it does not set out.
  if ((distance >= 2 && distance < 5) || distance < 0.8f) {
    ChangeState(std::make_shared<CharacterStateFollow>(target, 1, 1.3f));
  }
}

void PlayerCharacter::ResetMove() {
  moveType = MoveType::UserControlled;
  followTarget = nullptr;
  runSpeed = canRun ? 4.5f : 0;
}

void PlayerCharacter::OnStopPathMove() {
  // Only a path move is handed back to the user; a character that follows or walks waypoints keeps
  // its move type.
  if (moveType == MoveType::Path) moveType = MoveType::UserControlled;
  UIManager::Instance().ClearMoveTarget();
}

void PlayerCharacter::OnTargetReached() {
  // This comes before the base call, so whatever the base class does on arrival already runs under
  // user control.
  moveType = MoveType::UserControlled;
  CharacterBase::OnTargetReached();
}

void PlayerCharacter::OnPathNotFound(engine::Vector2) {
  DialogManager::Instance().SpeakMessage("MPC_NoPath");
  SoundManager::Instance().PlayGameObject(-1, "3D-Alert-Prohibition", 1.361f, false, object);
}

void PlayerCharacter::UpdateRangePosition(const engine::Vector3& target, float range) {
  UpdateTargetPosition(target);
  // The way is cut short by `range` but never becomes negative. With 5 to go and a range of 1.5
  // the target lies 3.5 ahead; with only 1 to go the way is 0 and the character's own position
  // becomes the target.
  float way = std::max(distanceToStop - range, 0.f);
  targetPosition = engine::MoveTowards(engine::Vector3(currentPosition), engine::Vector3(targetPosition), way).XY();
}

InputResult PlayerCharacter::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) {
  if (GameManager::IsTownActive()) dragging = false;
  return InputResult::Fallback;
}

InputResult PlayerCharacter::OnTouchMove(const Ray&, const Vector3& screenPos) {
  const auto& ui = UIManager::Instance();
  const auto& input = InputManager::Instance();
  if (!GameManager::IsTownActive() || !ui.IsAllowCameraMove() || ui.GetSelectedTarget()) return InputResult::Fallback;
  // Small movements of the finger must not count as a drag, or a slightly unsteady tap would be
  // lost. The block runs once per drag: it frees the camera from what it was looking at, and after
  // that each move shifts the camera.
  if (!dragging && input.touchDragDistance > GameConfig::Camera::TranslationMinDistance) {
    if (auto camera = GameManager::Scene->CameraController) camera->ReleaseLookAtTarget();
    dragging = true;
    lastCameraDragTime = engine::Clock::UtcNow();
  }
  if (auto* camera = dragging ? PlayerCamera::Find() : nullptr)
    camera->TouchMoveDelta(input.lastTouchDragPos, screenPos);
  return InputResult::Fallback;
}

InputResult PlayerCharacter::OnTouchEnd(const Ray& ray, const Vector3& screenPos) {
  // EndDrag both clears the drag and tells whether there was one, so a touch that moved the camera
  // does not also count as a tap.
  if (GameManager::IsTownActive() && !EndDrag()) OnTap(ray, screenPos);
  return InputResult::Fallback;
}

InputResult PlayerCharacter::OnZoom(float) {
  EndDrag();
  return InputResult::Fallback;
}

InputResult PlayerCharacter::OnRotate(float) {
  EndDrag();
  return InputResult::Fallback;
}

bool PlayerCharacter::EndDrag() {
  // The time is written only if a drag was really going on. A plain tap or a zoom without a drag
  // therefore does not extend the period that IsCameraDragging reports.
  if (!std::exchange(dragging, false)) return false;
  lastCameraDragTime = engine::Clock::UtcNow();
  return true;
}

bool PlayerCharacter::IsCameraDragging() const {
  return dragging || (engine::Clock::UtcNow() - lastCameraDragTime).TotalSeconds() < kSecondsOfDragging;
}

// Two casts are made for a walk: the first finds out what was tapped and where, the second, in
// MoveToTouch, uses the mask for places to move to. If the character may not walk or is attached
// to a prop, a tap only makes it leave the prop it occupies.
void PlayerCharacter::OnTap(const Ray& ray, const Vector3& screenPos) {
  const auto& ui = UIManager::Instance();
  // From the bird's eye view the ray must reach twice as far, 80 instead of 40.
  float reach = ui.GetCurrentState() == UIState::BirdsEyeView ? 80 : 40;
  E_CHARACTER_STATE state = GetCurrentCharacterState();
  constexpr auto kLandAndWater = LayerDef::maskForWater | LayerDef::maskForGroundHeight;

  if (ui.IsAllowAvatarMove() && CharacterHelper::IsWalkableState(state) &&
      !CharacterHelper::IsPropAttachedState(state)) {
    auto hit = CastThroughScreen(screenPos.XY(), reach, kLandAndWater | LayerDef::maskForTouable);
    if (!hit) return;
    // The nearest hit decides: something touchable or ground in front of the water leads to a
    // walk, not to fishing.
    if (hit.collider->object->Layer() == LayerDef::water) {
      return DoFishing(GameManager::Scene->CameraController.Get(), hit.point);
    }
    RecallCamera(hit.point, reach);
    MoveToTouch(ray, screenPos, reach, LayerDef::maskForTouchMove);
  } else if (occupyingProp) {
    auto hit = CastThroughScreen(screenPos.XY(), reach, kLandAndWater);
    // The point on land or water is where the character goes after getting up; no further action
    // follows, and the other players are told.
    if (hit) ReleasePropAndDoAction(hit.point, nullptr, ReleasePropOptions::SendSync);
  }
}

void PlayerCharacter::RecallCamera(const Vector3& destination, float reach) {
  // The camera is used without a test, so this may be called only after a cast through the screen
  // has succeeded, as OnTap does.
  const engine::Camera& camera = *GameManager::Scene->MainCamera();
  engine::Vector2 middle{static_cast<float>(camera.PixelWidth() / 2), static_cast<float>(camera.PixelHeight() / 2)};
  auto centre = CastThroughScreen(middle, reach, LayerDef::maskForGroundHeight);
  // With the character 3 from the centre, a destination 2 away leaves the camera alone and one 5
  // away brings it back. If the middle of the screen shows no ground, there is nothing to compare
  // and the camera is brought back too.
  if (centre && engine::Distance(destination, centre.point) <= engine::Distance(object->Position(), centre.point)) {
    return;
  }
  if (auto controller = GameManager::Scene->CameraController) controller->SetLookAtTarget(object);
}

bool PlayerCharacter::MoveToTouch(const Ray& ray, const Vector3& screenPos, float distance, std::uint32_t layerMask) {
  auto hit = engine::Physics::Raycast(ray, distance, static_cast<int>(layerMask));
  if (hit) OnUserRequestMove(screenPos, hit);
  return static_cast<bool>(hit);
}

void PlayerCharacter::OnUserRequestMove(const Vector3&, const engine::RayHit& hit) {
  // A tap may replace a path that is under way, but it does not interrupt following, waypoints or
  // a fixed character.
  if (moveType != MoveType::UserControlled && moveType != MoveType::Path) return;
  Vector3 ground = MathFunctions::GetRayCastPhysicPosByPhysicPos(hit.point, LayerDef::maskForAllCollision);
  // A result at practically the origin is taken to mean that no ground was found. The tapped point
  // itself, at height 0, is used instead.
  if (ground.SquareLength() < 1e-10f) ground = {hit.point.x, 0, hit.point.z};
  MoveTo(ground, ReleasePropOptions::None, MoveToOptions::ShowTarget);
  SoundManager::Instance().PlayUI(-1, "2D-Touch", 0.2f, false);
}

// Checks run from the cheapest refusal to the real offer: water outside river and sea cells,
// fishing not allowed by the UI, level too low, keepnet still filled. Only when all are passed
// does the rod choice open.
void PlayerCharacter::DoFishing(CameraController* cameraController, const Vector3& spot) {
  using Kivra::Blueprint::FishHabitat;
  const DataManager& data = DataManager::Instance();
  SoundManager::Instance().PlayPosition(-1, "3D-Water-Select", 0.8f, false, spot);
  // The water that is shown reaches beyond the cells of the grid.
  const Grid* cell = GridSystem::Instance().GetGrid(data.IsOutdoor(), MathFunctions::GetGridPosByPhysicPos(spot));
  if (!cell || !cell->TestGridAttribute(GridAttributes::MatRiver | GridAttributes::MatSea)) return ShowRipples(spot);
  // This happens for each tap on a river or sea cell, even if one of the checks below then refuses
  // the fishing.
  WildFishManager::Instance().Dismiss(spot);
  if (!UIManager::Instance().IsAllowFishing()) return ShowRipples(spot);

  if (Me().Level < BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::Fishing)) {
    ShowRipples(spot);
    DialogManager::Instance().SpeakMessage("MPC_LevelLimited_Fishing");
    // The refusing gesture is passed to TurnTo as a callback, so that it belongs to the turn
    // towards the water. It holds a Ref to the character, not a bare pointer.
    TurnTo(spot, [self = engine::Ref(this)] {
      self->ChangeState(std::make_shared<CharacterStatePlayAnim>("notallowed01", true));
    });
  } else if (!Me().Keepnet.empty()) {
    UIManager::Instance().ChangeToGUIView<FishingMessageWidget>(
        [](FishingMessageWidget& widget) { widget.message = FishingMessageWidget::FishingMessage::FishNetFull; });
  } else {
    OfferRods(cameraController, spot,
              cell->TestGridAttribute(GridAttributes::MatRiver) ? FishHabitat::River : FishHabitat::Sea);
  }
}

// The result speaks for world events alone. What the base class returns is dropped, and a widget
// event yields false even when it changed the state.
bool PlayerCharacter::OnMessage(const std::shared_ptr<const EventBase>& msg) {
  CharacterBase::OnMessage(msg);
  if (auto* event = dynamic_cast<const WidgetEvent*>(msg.get())) OnWidgetEvent(*event);
  auto* event = dynamic_cast<const WorldEvent*>(msg.get());
  return event && OnWorldEvent(*event);
}

void PlayerCharacter::OnWidgetEvent(const WidgetEvent& event) {
  E_CHARACTER_STATE state = GetCurrentCharacterState();
  bool isOnThePhone = state == E_CHARACTER_STATE::PHONE_ANSWER;
  if (event.Type() == E_WIDGET_EVENT::NPC_DIALOG_OPEN) {
    auto* talker = event.GetParam<engine::Ref<Talk>>(0);
    // A call on the phone or a running emotion takes precedence, so the character then does not
    // turn to the talker.
    if (!talker || !*talker || isOnThePhone || GetEmotionState() != E_EMOTION_STATE::DEFAULT) return;
    ChangeState(std::make_shared<CharacterStateTalking>((*talker)->GetComponent<CharacterBase>(), 0));
  } else if (event.Type() == E_WIDGET_EVENT::NPC_DIALOG_CLOSE) {
    // Only the two conversation states are ended; if the character has meanwhile begun something
    // else, closing the dialog leaves that alone.
    if (isOnThePhone || state == E_CHARACTER_STATE::TALKING) ChangeState(std::make_shared<CharacterStateIdle>(), true);
  }
}

// True means that the type of the event is one handled here, not that something was done: a
// missing receiver or a gift for another character also gives true.
bool PlayerCharacter::OnWorldEvent(const WorldEvent& event) {
  // Gives null both when the parameter is absent and when its Ref is empty.
  auto objectAt = [&](int index) {
    auto* named = event.GetParam<engine::Ref<engine::SceneObject>>(index);
    return named ? named->Get() : nullptr;
  };
  switch (event.Type()) {
    case E_WORLD_EVENT::REQ_NPC_RECEIVE:
      if (auto* receiver = objectAt(0))
        MoveTo(receiver->Position(), 1.5f, std::make_shared<CharacterStateGive>(receiver));
      return true;
    case E_WORLD_EVENT::PLAYER_PHONE_ANSWERED:
      ReleasePropAndDoAction(
          object->Position(),
          [self = engine::Ref(this)] { self->ChangeState(std::make_shared<CharacterStatePhoneAnswer>()); },
          ReleasePropOptions::SendSync);
      return true;
    case E_WORLD_EVENT::CHARACTER_APPROACH_TO_GIVE:
      if (objectAt(0) == object) ChangeState(std::make_shared<CharacterStateReceive>(objectAt(1)));
      return true;
    default:
      return false;
  }
}

void PlayerCharacter::ApplyLuminance(float pointLightValue, float glowValue) {
  if (flashLight) flashLight->ApplyLuminance(pointLightValue, glowValue);
  CharacterBase::ApplyLuminance(pointLightValue, glowValue);
}

void PlayerCharacter::ResetLanternPosition() {
  if (flashLight) flashLight->ResetPosition();
}
