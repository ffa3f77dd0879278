/*
 * Changes the levels of an agent's behaviour and then publishes the agent's state on its
 * blackboard under "State". These methods just change data: AgentManager stops the sequences and
 * calls the states' own methods for entering and leaving around them.
 */
#include "game/npc/agents/AgentData.h"

#include "engine/platform/time/Clock.h"
#include "game/characters/CharacterBase.h"
#include "game/npc/agents/INTAgentState.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/variables/Variables.h"

// These four need `nt` to be set, as they do not check it.
std::string AgentState::ID() const { return nt->ID(); }
std::string AgentState::GroupID() const { return nt->GroupID(); }
std::int32_t AgentState::Level() const { return nt->Level(); }
std::int32_t AgentState::WaitEventMask() const { return nt->WaitEventMask(); }

// A name is given just for a running sequence; a pending or finished one yields an empty string.
std::string AgentStateContext::ToString() const { return nt && !nt->pending && nt->current ? nt->currentName : ""; }

static std::shared_ptr<AgentExecutionData> NewExecution(const std::shared_ptr<AgentState>& state) {
  auto execution = std::make_shared<AgentExecutionData>();
  execution->initialState = execution->currentState = state;
  execution->lastUpdateTime = static_cast<float>(engine::Clock::Time());
  return execution;
}

AgentData::AgentData() : blackboard(std::make_shared<BehaviorTree::Blackboard>()) {}

void AgentData::PushState(std::shared_ptr<AgentState> state) {
  auto execution = NewExecution(state);
  if (currentExec) {
    currentExec->currentSeqContexts.clear();
    // Each level has its own pointer to the place, so clearing it in the new level leaves the
    // level below unchanged.
    execution->spawnLoc = currentExec->spawnLoc;
  }
  execStack.push_back(execution);
  currentExec = execution;
  TellState();
}

void AgentData::PopState() {
  if (!execStack.empty()) execStack.pop_back();
  currentExec = execStack.empty() ? nullptr : execStack.back();
  if (currentExec) currentExec->currentState = currentExec->initialState;
  TellState();
}

void AgentData::SetCurrentState(std::shared_ptr<AgentState> state) {
  if (!currentExec) currentExec = NewExecution(state);
  currentExec->currentSeqContexts.clear();
  currentExec->currentState = state;
  // `initialState` is left alone, because PopState() returns to it.
  currentExec->frameCount = 0;
  TellState();
}

void AgentData::TellState() { blackboard->SetVar("State", std::make_shared<AgentStateVariable>(*this)); }
