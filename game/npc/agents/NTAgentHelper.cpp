/*
 * Gives roles and tutorials short calls for steering an agent. State changes go straight to
 * AgentManager, sequences and despawning wait in the agent's pendingTaskQ, and most character
 * commands are stored with AgentManager and then applied. Spawning empties that queue, writes the
 * place into the agent's current level and tells NPCManager about it, so tasks meant for the new
 * place must be queued after the spawn call.
 */
#include "game/npc/agents/NTAgentHelper.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/VehicleStates.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/town/AgentLocation.h"
#include "game/foundation/Debug.h"
#include "game/npc/NpcData.h"
#include "game/npc/agents/AgentCharacterActions.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/agents/AgentTasks.h"
#include "game/npc/agents/roles/OutdoorStates.h"
#include "game/world/ground/Train.h"
#include "game/world/helpers/SceneHelper.h"

namespace GameConfig::Agent {
// Whether the roles' messages are logged, and whether only those of agents for which EnableLog() was called.
constexpr bool EnableAgentLog = false, EnableAgentOptInLog = false;
}  // namespace GameConfig::Agent

namespace NTAgentHelper {
namespace {

// Stores and applies the same object, so a later repeat uses the very arguments that were given
// here.
template <class Action, class... Arguments>
void Command(AgentData& agentData, Arguments... arguments) {
  auto action = std::make_shared<Action>(std::move(arguments)...);
  AgentManager::Instance().StoreCharacterAction(agentData, action);
  action->Apply(agentData);
}

void SpawnAt(AgentData& agentData, AgentLocation location) {
  // The place is kept in the current level, so an agent without one cannot take it. The callers
  // have already emptied the task queue by then.
  if (!agentData.currentExec) return ACon::LogError("{} has no state to appear in", agentData.agentID.ToString());
  agentData.currentExec->spawnLoc = std::make_shared<AgentLocation>(std::move(location));
  NPCManager::Instance().UpdateSpawnLoc(agentData);
}

}  // namespace

std::shared_ptr<AgentData> GetAgent(std::int32_t npcRefID) {
  return AgentManager::Instance().GetAgent({IdentifierType::Npc, npcRefID, 0});
}

NPC* GetNpc(std::int32_t npcRefID) { return NPCManager::Instance().GetNPC(npcRefID); }

// Passing the ID picks the manager's overload that also moves to the level of the new state.
// Passing the AgentData there would keep the agent on its current level.
void ChangeState(AgentData& agentData, std::string_view state) { ChangeState(agentData.agentID, state); }

void ChangeState(const InstanceID& agentID, std::string_view state) {
  AgentManager::Instance().ChangeState(agentID, state);
}

// The routine does not run yet. It is moved into a context marked as pending and waits in the
// queue, so a spawn call before the agent's next update drops it.
void StartSequence(AgentData& agentData, engine::Routine routine, std::string name) {
  auto sequence = std::make_shared<AgentStateContext>();
  sequence->nt = std::make_shared<NTAgentStateContext>();
  sequence->nt->current = std::make_shared<engine::Routine>(std::move(routine));
  sequence->nt->currentName = std::move(name);
  sequence->nt->pending = true;
  agentData.pendingTaskQ.push_back(std::make_shared<AgentStateTaskStartSequence>(sequence));
}

void StopAllSequence(AgentData& agentData) {
  agentData.pendingTaskQ.push_back(std::make_shared<AgentStateTaskStopAllSequences>());
}

void Despawn(AgentData& agentData) { agentData.pendingTaskQ.push_back(std::make_shared<AgentStateTaskDespawn>()); }

void EnableLog(AgentData& agentData) { agentData.enableLog = true; }

void Log(const AgentData& agentData, std::string_view msg) {
  // With both constants false, nothing is logged. With only EnableAgentLog true, every agent logs,
  // and with both true, only agents whose enableLog is set. The opt-in constant alone has no
  // effect.
  if (!GameConfig::Agent::EnableAgentLog || (GameConfig::Agent::EnableAgentOptInLog && !agentData.enableLog)) return;
  Core::Debug::Log(Core::Channel::Agent, "[{}] {}", agentData.agentID.ToString(), msg);
}

void SpawnAtOutdoor(AgentData& agentData, Target target, bool immediatePartsLoading) {
  agentData.pendingTaskQ.clear();
  // SpawnAt() needs a level to hold the place, so an agent without one first gets the fixed
  // outdoor state.
  if (!agentData.currentExec) AgentManager::Instance().PushState(agentData, NTAgentStateOutdoorFixed_Default::StateID);
  SpawnAt(agentData, {.targetPos = std::move(target), .immediatePartsLoading = immediatePartsLoading});
}

void SpawnAtIndoor(AgentData& agentData, const InstanceID& interiorID, Target target, bool immediatePartsLoading) {
  agentData.pendingTaskQ.clear();
  // No state is pushed here, so the agent must already have a level. Otherwise SpawnAt() only logs
  // an error.
  SpawnAt(agentData, {.indoor = true,
                      .interiorID = interiorID,
                      .targetPos = std::move(target),
                      .immediatePartsLoading = immediatePartsLoading});
}

void OffTrain(AgentData& agentData) {
  CharacterBase* passenger = agentData.character.Get();
  // The passenger is tested first, so no train is requested for an agent without a character. If
  // no train comes back, the character keeps its state.
  if (Train* train = passenger ? Train::SpawnArrival(!DataManager::Instance().IsInMyTown(), passenger) : nullptr) {
    passenger->ChangeState(std::make_shared<CharacterStateTrainRun>(train), true);
  }
}

void Stand(AgentData& agentData, bool lookAtPlayer, bool stepAwayFromPlayer, float range) {
  Command<AgentCharacterStandAction>(agentData, lookAtPlayer, stepAwayFromPlayer, range);
}

void MoveTo(AgentData& agentData, bool run, bool lookAtPlayer, Target target) {
  Command<AgentCharacterMoveToAction>(agentData, run, lookAtPlayer, std::move(target));
}

void MoveAlong(AgentData& agentData, CharacterBase::WaypointPlayMode playMode, bool connectStartPos, Target target) {
  Command<AgentCharacterMoveAlongAction>(agentData, playMode, connectStartPos, std::move(target));
}

void Follow(AgentData& agentData, bool run, Target target) {
  Command<AgentCharacterFollowAction>(agentData, run, std::move(target));
}

void LookAt(AgentData& agentData, bool step, Target target) {
  Command<AgentCharacterLookAtAction>(agentData, step, std::move(target));
}

// Takes a function that builds the state, not a finished state, so that a repeat of the command
// can build a new object.
void ChangeCharacterState(AgentData& agentData, std::function<std::shared_ptr<CharacterState>()> state) {
  Command<AgentCharacterChangeStateAction>(agentData, std::move(state));
}

void SetPosition(AgentData& agentData, engine::Vector2 pos) {
  NPCManager::Instance().SetAgentPosition(agentData, pos);
  // Makes standing the latest stored command, so that what is repeated after a conversation ends
  // with the agent standing at its new place.
  Stand(agentData, true, false, 0);
}

void ResetOutfit(AgentData& agentData) {
  auto slot = NPCManager::Instance().GetData(agentData.agentID);
  // Applied directly and not stored as a command. If the character is not in the scene, the call
  // has no effect and nothing is kept for later.
  if (slot && agentData.character) CharacterHelper::ApplyOutfit(*slot->appearence, agentData.character.Get());
}

void EquipEquipment(AgentData& agentData, std::int32_t equipmentRefID) {
  if (agentData.character) CharacterHelper::EquipEquipment(agentData.character.Get(), equipmentRefID, false);
}

engine::Vector3 GetPosNearPlayer(float distance) {
  GridPos position;
  float height = 0, angle = 0;
  SceneHelper::FindEmptyPositionAroundActor(AvatarManager::Instance().GetPlayerCharacter(), distance, 4, position,
                                            height, angle);
  // Returns grid coordinates without scaling them: the cell (12, 7) becomes (12.0, 7.0, 0). The
  // height and angle that the search also fills in are not used.
  return {static_cast<float>(position.gridX), static_cast<float>(position.gridY), 0};
}

}  // namespace NTAgentHelper
