/*
 * Moves an NPC's character as its NpcData says, and reacts to scene changes and dialogs.
 * ResetMove() and ResetPosition() copy the way of moving from the data through TakeMoveMode(), so
 * a change to the data has no effect on the character until one of them runs. The character may
 * have no data, which is why the methods check for it before they use it.
 */
#include "game/npc/NPC.h"

#include "engine/scene/Declare.h"
#include "game/characters/states/ActionStates.h"
#include "game/characters/states/BasicStates.h"
#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/foundation/Debug.h"
#include "game/foundation/LayerDef.h"
#include "game/npc/EventParameters.h"
#include "game/npc/NpcData.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/dialog/Talk.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Npc.h"

#include <utility>

static const engine::Declares<NPC, CharacterBase> declaredNPC("NPC");

void NPC::Awake() {
  CharacterBase::Awake();
  moveType = MoveType::Fixed;
}

void NPC::Start() {
  TownCharacter::Start();
  // CreateNPC() sets Undefined. If nothing has chosen a way of moving by now, the character falls
  // back to Fixed.
  if (moveType != MoveType::Undefined) return;
  moveType = MoveType::Fixed;
  followTarget = nullptr;
}

void NPC::OnDestroy() {
  // The character that replaces this one may have been created in the same frame.
  if (npcData && npcData->npc == this) npcData->npc = nullptr;
  CharacterBase::OnDestroy();
}

// Needs npcData; both callers check it first.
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
  // Ends the current path. A path that is still being searched for would otherwise replace the new way of moving.
  if (IsPathRequested() || moveType == MoveType::Path) StopPathMove(false);
  StandInPlace();
  if (!npcData) return;
  TakeMoveMode();
  lookAtPlayer = npcData->lookAtPlayer;
  stepAwayFromPlayer = npcData->stepAwayFromPlayer;
  // Replaces the speed that the character was built with, so after a reset the data decides
  // whether there is a run speed.
  runSpeed = npcData->run ? npcData->npcRef->RunSpeed() : 0;
}

void NPC::ResetPosition() {
  if (onRiding || !npcData) return;
  // Must come first, because it sets the standPos that is used below.
  TakeMoveMode();
  SetPosition(standPos);
  SetHeight(
      MathFunctions::GetCharacterHeightByLogicPos(standPos, npcData->pos.height, 1, LayerDef::maskForGroundHeight));
  UpdatePhysics(false);
}

void NPC::Follow(engine::SceneObject*) { DCon::LogError("[NPC] Not available."); }

void NPC::Update() {
  CharacterBase::Update();
  UpdateMove(lookAtPlayer, stepAwayFromPlayer);
}

void NPC::OnSpawned() {
  CharacterBase::OnSpawned();
  NotifySpawn();
}

void NPC::NotifySpawn() {
  // Reading the flag also clears it, so of OnSpawned() and ApplySpawnLoc(), the first to get here
  // sends the event and the other sends nothing.
  if (!npcData || !std::exchange(npcData->spawnLocDirty, false)) return;
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::CHARACTER_SPAWNED,
                                          {npcData->id, engine::Ref<CharacterBase>(this)});
}

void NPC::OnTargetReached() {
  CharacterBase::OnTargetReached();
  if (!npcData) return;
  // Stores the place that was reached, because the next reset reads the standing position from the
  // data.
  npcData->UpdatePosBack();
  waypoints = npcData->waypoints;
}

bool NPC::OnMessage(const std::shared_ptr<const EventBase>& msg) {
  using EventParameters::Is;
  using EventParameters::ObjectAt;
  CharacterBase::OnMessage(msg);
  const EventBase& event = *msg;
  // Only a handled gift returns true. Scene and dialog events return false even if they were acted
  // on.
  if (OnGiving(event)) return true;
  if (Is(event, E_WORLD_EVENT::SCENE_PREPARING)) OnScenePreparing(event);
  if (Talk* talk = ObjectAt<Talk>(event, 0); talk && talk->object == object && object->IsActive()) {
    if (Is(event, E_WIDGET_EVENT::NPC_DIALOG_OPEN)) OnDialog(true);
    if (Is(event, E_WIDGET_EVENT::NPC_DIALOG_CLOSE)) OnDialog(false);
  }
  return false;
}

void NPC::OnScenePreparing(const EventBase& event) {
  auto args = EventParameters::ValueAt<std::shared_ptr<SceneChangedEventArgs>>(event, 0);
  // A new place has not been announced yet. Going on could put the character back at its old
  // position.
  if (npcData && npcData->spawnLocDirty) return;
  bool goesBack = false;
  if (isOutdoor) {
    auto* outdoors = dynamic_cast<OutdoorSceneChangedEventArgs*>(args.get());
    object->SetActive(outdoors != nullptr);
    // A player who comes out of a building finds the character where it was; only without a
    // previous building is its position reset.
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
    // Skipped if something else has changed the state during the dialog. The context is restored
    // after this, as the change to idle would otherwise come on top of it.
    BeIdle();
    if (agent && agent->character) agents.RestoreCharacterContext(*agent);
  }
}
