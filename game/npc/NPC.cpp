#include "game/npc/NPC.h"

#include "engine/platform/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/ActionStates.h"
#include "game/characters/states/BasicStates.h"
#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/events/NpcData.h"
#include "game/data/town/AgentData.h"
#include "game/foundation/Debug.h"
#include "game/foundation/LayerDef.h"
#include "game/npc/EventParameters.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/dialog/Talk.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Npc.h"

#include <algorithm>

static const engine::Declares<NPC, CharacterBase> declaredNPC("NPC");

namespace {

constexpr float kNoDistance = 0.0001f;
constexpr float kLooksWithin = 4, kLooksAwayBeyond = 5;
constexpr float kCrowdedWithin = 1, kSafeFrom = 5, kReturnsFrom = 6;
// Between one who follows or makes room, and the other.
constexpr float kKeptDistance = 1.5f, kRetargetDistance = 2;

}  // namespace

void NPC::Awake() {
  CharacterBase::Awake();
  moveType = MoveType::Fixed;
}

void NPC::Start() {
  CharacterBase::Start();
  playerCharacter = AvatarManager::Instance().GetPlayerCharacter();
  if (moveType != MoveType::Undefined) return;
  moveType = MoveType::Fixed;
  followTarget = nullptr;
}

void NPC::OnDestroy() {
  // Its successor may have come in the same frame.
  if (npcData && npcData->npc == this) npcData->npc = nullptr;
  CharacterBase::OnDestroy();
}

void NPC::TakeMoveMode() {
  moveType = npcData->moveType;
  standPos = {npcData->pos.x, npcData->pos.y};
  standRange = npcData->standRange;
  ignoreFollowRange = moveType == MoveType::Follow;
  followRange = npcData->followRange;
  followTarget = npcData->followTarget;
  waypointPlayMode = npcData->waypointPlayMode;
  waypoints = npcData->waypoints;
  hasWaypoints_ = true;
  waypointSpeed = npcData->waypointSpeed();
  waypointTimer = 0;
}

void NPC::ResetMove() {
  if (onRiding) return;
  // Or the way that it was on would take the new mode's place when it is found.
  if (IsPathRequested() || moveType == MoveType::Path) StopPathMove(false);
  StandInPlace();
  if (!npcData) return;
  TakeMoveMode();
  lookAtPlayer = npcData->lookAtPlayer;
  stepAwayFromPlayer = npcData->stepAwayFromPlayer;
  runSpeed = npcData->run ? npcData->npcRef->RunSpeed() : 0;
}

void NPC::ResetPosition() {
  if (onRiding || !npcData) return;
  TakeMoveMode();
  SetPosition(standPos);
  SetHeight(
      MathFunctions::GetCharacterHeightByLogicPos(standPos, npcData->pos.height, 1, LayerDef::maskForGroundHeight));
  UpdatePhysics(false);
}

void NPC::Follow(engine::SceneObject*) { DCon::LogError("[NPC] Not available."); }

void NPC::Update() {
  CharacterBase::Update();
  CharacterBase* player = playerCharacter.Get();
  if (player) DistanceToPlayer = engine::Distance(player->currentPosition, currentPosition);

  if (moveType == MoveType::Fixed && !onRiding) {
    if (lookAtPlayer) CheckForIdleLookAt(player);
    if (stepAwayFromPlayer) CheckForStepAwayFrom(player);
  } else if (moveType == MoveType::Waypoint && !onRiding) {
    if (lookAtPlayer) CheckForIdleLookAt(player);
    UpdateWaypoint(engine::Clock::DeltaTime());
  } else if (moveType == MoveType::Follow) {
    CheckForFollow(followTarget.Get());
  } else if (moveType == MoveType::Path) {
    FollowPath(engine::Clock::DeltaTime());
  } else if (moveType == MoveType::UI) {
    emotionManager.Update();
    stateManager.Update();
    return;
  }

  EndIdleForEmotion();
  if (onRiding) {
    SetPosition(MathFunctions::GetLogicPosByPhysicPos(object->Position()));
    SetHeight(MathFunctions::GetWorldHeightByPhysicPos(object->Position()));
    SetAngle(object->Angles().y);
  }
  PlayAnim();
}

bool NPC::IsFreeIn(std::initializer_list<E_CHARACTER_STATE> states) const {
  return GetEmotionState() == E_EMOTION_STATE::DEFAULT && std::ranges::count(states, GetCurrentCharacterState()) > 0;
}

void NPC::BeIdle() { ChangeState(std::make_shared<CharacterStateIdle>()); }

void NPC::CheckForIdleLookAt(PhysicalObject* target) {
  using enum E_CHARACTER_STATE;
  if (!target || !IsFreeIn({IDLE, IDLE_LOOK_AT, WALK, RUN})) return;
  float distance = engine::Distance(target->currentPosition, currentPosition);
  if (GetCurrentCharacterState() == IDLE_LOOK_AT) {
    if (distance > kLooksAwayBeyond) BeIdle();
  } else if (distance < kLooksWithin && (moveType != MoveType::Fixed || !IsMoving())) {
    StopMove(false);
    ChangeState(std::make_shared<CharacterStateIdleLookAt>(target));
  }
}

void NPC::CheckForStepAwayFrom(PhysicalObject* target) {
  using enum E_CHARACTER_STATE;
  if (!target || !IsFreeIn({IDLE, IDLE_LOOK_AT, WALK, RUN, STEP_AWAY})) return;
  float toPlayer = engine::Distance(target->currentPosition, currentPosition);
  float toStand = engine::Distance(standPos, currentPosition);
  bool isTethered = standRange > kNoDistance;

  if (GetCurrentCharacterState() == STEP_AWAY) {
    if (distanceToStop < kNoDistance || (toPlayer >= kSafeFrom && (!isTethered || toStand > standRange))) {
      StopMove(false);
      return BeIdle();
    }
  } else {
    if (toPlayer < kCrowdedWithin && (!isTethered || toStand < standRange)) {
      ChangeState(std::make_shared<CharacterStateStepAway>(target, kKeptDistance, kRetargetDistance));
      return;
    }
    if (UIManager::Instance().IsTutorialMode()) return;
    if (distanceToTarget <= kNoDistance && toPlayer < kCrowdedWithin && isTethered && toStand > standRange) {
      constexpr float kWellInside = 0.3f;
      UpdateTargetPosition(currentPosition +
                           (standPos - currentPosition).Normalized() * (toStand - standRange + kWellInside));
      return BeIdle();
    }
  }
  if (toPlayer >= kReturnsFrom && (targetPosition - standPos).SquareLength() >= 1e-10f) {
    UpdateTargetPosition(standPos);
    BeIdle();
  }
}

void NPC::CheckForFollow(PhysicalObject* target) {
  using enum E_CHARACTER_STATE;
  if (!target || !IsFreeIn({IDLE, WALK, RUN, FOLLOW})) return;
  float distance = engine::Distance(target->currentPosition, currentPosition);
  if ((distance >= 1.8f && distance < 10) || distance < kCrowdedWithin) {
    ChangeState(std::make_shared<CharacterStateFollow>(target, kKeptDistance, kRetargetDistance));
  }
}

void NPC::OnSpawned() {
  CharacterBase::OnSpawned();
  NotifySpawn();
}

void NPC::NotifySpawn() {
  if (!npcData || !std::exchange(npcData->spawnLocDirty, false)) return;
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::CHARACTER_SPAWNED,
                                          {npcData->id, engine::Ref<CharacterBase>(this)});
}

void NPC::OnTargetReached() {
  CharacterBase::OnTargetReached();
  if (!npcData) return;
  npcData->UpdatePosBack();
  waypoints = npcData->waypoints;
}

bool NPC::OnMessage(const std::shared_ptr<const EventBase>& msg) {
  using EventParameters::Is;
  using EventParameters::ObjectAt;
  CharacterBase::OnMessage(msg);
  const EventBase& event = *msg;
  bool isForMe = ObjectAt<engine::SceneObject>(event, 0) == object;

  if (isForMe && Is(event, E_WORLD_EVENT::REQ_NPC_GIVE)) {
    if (playerCharacter) {
      MoveTo(playerCharacter->object->Position(), 1.5f, std::make_shared<CharacterStateGive>(playerCharacter->object));
    }
    return true;
  }
  if (isForMe && Is(event, E_WORLD_EVENT::CHARACTER_APPROACH_TO_GIVE)) {
    ChangeState(std::make_shared<CharacterStateReceive>(ObjectAt<engine::SceneObject>(event, 1)));
    return true;
  }
  if (Is(event, E_WORLD_EVENT::SCENE_PREPARING)) OnScenePreparing(event);
  if (Talk* talk = ObjectAt<Talk>(event, 0); talk && talk->object == object && object->IsActive()) {
    if (Is(event, E_WIDGET_EVENT::NPC_DIALOG_OPEN)) OnDialog(true);
    if (Is(event, E_WIDGET_EVENT::NPC_DIALOG_CLOSE)) OnDialog(false);
  }
  return false;
}

void NPC::OnScenePreparing(const EventBase& event) {
  auto args = EventParameters::ValueAt<std::shared_ptr<SceneChangedEventArgs>>(event, 0);
  if (npcData && npcData->spawnLocDirty) return;
  bool goesBack = false;
  if (isOutdoor) {
    auto* outdoors = dynamic_cast<OutdoorSceneChangedEventArgs*>(args.get());
    object->SetActive(outdoors != nullptr);
    goesBack = outdoors && outdoors->prevBuildingID == InstanceID::InvalidID;
  } else {
    goesBack = dynamic_cast<IndoorSceneChangedEventArgs*>(args.get()) != nullptr;
  }
  if (goesBack && identity()) ResetPosition();
}

void NPC::OnDialog(bool opens) {
  AgentManager& agents = AgentManager::Instance();
  auto agent = npcData ? agents.GetData(npcData->id) : nullptr;
  if (opens) {
    if (agent && agent->character) agents.SaveCharacterContext(*agent);
    ChangeState(std::make_shared<CharacterStateTalking>(playerCharacter, 1));
  } else if (GetCurrentCharacterState() == E_CHARACTER_STATE::TALKING) {
    BeIdle();
    if (agent && agent->character) agents.RestoreCharacterContext(*agent);
  }
}
