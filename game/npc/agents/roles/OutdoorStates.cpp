/*
 * Places agents outdoors and decides when they walk. OnEnter() spawns the agent, takes over a
 * character already shown, or hands over to another state. For strolling and following agents
 * OnCatchSpawned() sets `spawned`, without which their OnUpdate() does nothing. A departing agent
 * needs no such flag: it is despawned once it has arrived and ends in the inactive state.
 */
#include "game/npc/agents/roles/OutdoorStates.h"

#include "engine/math/Random.h"
#include "game/data/DataManager.h"
#include "game/data/town/AgentLocation.h"
#include "game/npc/NPCManager.h"
#include "game/npc/NpcData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/paths/MoveTargets.h"
#include "game/world/paths/TargetPos.h"
#include "schema/design/Npc.h"

void OutdoorState::SpawnAtOwnSpot() const {
  auto spot = std::make_shared<Reactive::TargetWaypoint>("fixed", static_cast<std::int32_t>(agentData->agentID.No()));
  NTAgentHelper::SpawnAtOutdoor(*agentData, spot, false);
}

// After a true result the state has been replaced, so callers must not go on to spawn the agent.
bool OutdoorState::LeaveIfAbsent() const {
  if (agentData->isTargetExists) return false;
  NTAgentHelper::ChangeState(*agentData, NTAgentStateOutdoorFixed_NonExists::StateID);
  return true;
}

void OutdoorState::LookAtDefaultPos() const {
  std::string expression = Design()->DefaultLookAtPos();
  if (expression.empty()) return;
  auto target = std::make_shared<Reactive::TargetPos>(expression);
  // The expression is evaluated against the agent's blackboard before the target is used for
  // looking.
  target->ExprToValue(*agentData->blackboard);
  NTAgentHelper::LookAt(*agentData, false, target);
}

void StandingState::OnEnter() {
  RoleState::OnEnter();
  if (!LeaveIfAbsent()) SpawnAtOwnSpot();
}

void StandingState::OnCatchSpawned() {
  NTAgentHelper::Stand(*agentData, true, true, 1);
  LookAtDefaultPos();
}

void StrollingState::OnEnter() {
  RoleState::OnEnter();
  if (ShownCharacter()) {
    // A character already on show is not spawned again, so the step that follows a spawn is called
    // directly. It stops any movement left over from before.
    OnCatchSpawned();
  } else if (agentData->isTargetExists || comesWhenAbsent_) {
    SpawnAtOwnSpot();
  }
}

void StrollingState::OnCatchSpawned() {
  if (CharacterBase* character = agentData->character.Get()) {
    character->StopMove(false);
    character->StopPathMove(false);
  }
  spawned = true;
}

void StrollingState::OnUpdate() {
  // The agent does not walk off while the player comes to talk.
  if (UIManager::Instance().GetCurrentState() == UIState::FocusTargetAndMoveTo) return;
  if (!spawned || !agentData->character || !agentData->character->IsArrived(false)) return;
  // With 500 rest frames a draw of 0.001 gives 0.5 and passes, while 0.01 gives 5 and does not.
  // The rate is per frame, so it varies with the frame rate.
  if (engine::RandomValue() * restFrames_ > 1) return;
  if (auto point = DrawPointAround(false)) MoveTo(false, true, *point);
}

// Walks back to the position where the agent was spawned, if that was a plain position, and
// otherwise to a random point nearby. If all five draws fail, no walk is ordered, and OnUpdate()
// removes the agent as soon as it counts as arrived.
void NTAgentStateOutdoorFixed_RunAndDisappear::OnEnter() {
  if (!ShownCharacter()) return Disappear();
  const auto& origin = agentData->currentExec->spawnLoc;
  if (origin && origin->targetPos && origin->targetPos->targetType == Reactive::Targets::Pos) {
    return NTAgentHelper::MoveTo(*agentData, true, true, origin->targetPos);
  }
  for (int attempt = 0; attempt < 5; attempt++) {
    if (auto point = DrawPointAround(true)) return MoveTo(false, true, *point);
  }
}

void NTAgentStateOutdoorFixed_RunAndDisappear::OnUpdate() {
  if (CharacterBase* character = ShownCharacter(); character && character->IsArrived(false)) Disappear();
}

void NTAgentStateOutdoorFixed_RunAndDisappear::Disappear() const {
  NTAgentHelper::Despawn(*agentData);
  // Comes last because it replaces this state, through which `agentData` is reached.
  NTAgentHelper::ChangeState(*agentData, NTAgentStateInactive::StateID);
}

void NTAgentStateOutdoorFollow_Default::OnEnter() {
  RoleState::OnEnter();
  if (!LeaveIfAbsent()) SpawnAtPlayer();
}

void NTAgentStateOutdoorFollow_Default::SpawnAtPlayer() const {
  NTAgentHelper::SpawnAtOutdoor(*agentData, std::make_shared<Reactive::TargetPlayer>(), false);
}

void NTAgentStateOutdoorFollow_Default::OnCatchSpawned() {
  NTAgentHelper::Follow(*agentData, true, std::make_shared<Reactive::TargetPlayer>());
  LookAtDefaultPos();
  spawned = true;
}

void NTAgentStateOutdoorFollow_Default::OnUpdate() {
  constexpr float kLostBeyond = 20;
  if (!spawned || !DataManager::Instance().IsOutdoor()) return;
  auto slot = NPCManager::Instance().GetData(agentData->agentID);
  if (!slot || !slot->followTarget || !agentData->character) return;
  float behind = engine::Distance(slot->followTarget->currentPosition, agentData->character->currentPosition);
  // At a distance of exactly 20 the agent keeps walking; at 20.5 it is spawned at the player
  // again.
  if (behind > kLostBeyond) SpawnAtPlayer();
}
