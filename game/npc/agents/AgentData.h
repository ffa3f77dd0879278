#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"
#include "game/foundation/grid/InstanceID.h"

#include <cstdint>
#include <deque>
#include <memory>
#include <string>
#include <vector>

class AgentCharacterActionBase;
class AgentLocation;
class AgentStateTaskBase;
class CharacterBase;
class INTAgentState;

namespace BehaviorTree {
class Blackboard;
}

// What one of the townsfolk is doing, such as keeping the shop. This is only a handle: the behaviour itself is in `nt`.
class AgentState {
 public:
  std::string ID() const;
  std::string GroupID() const;
  std::int32_t Level() const;
  std::int32_t WaitEventMask() const;

  std::shared_ptr<INTAgentState> nt;
};

// A sequence that an agent's state has started. It is first pending, then running, and obsolete after that.
struct NTAgentStateContext {
  void Clear() { *this = {}; }
  void SetRunning() { pending = false, running = true; }

  bool pending = false;
  bool running = false;
  engine::RoutineHandle ctrl;                // runs `current`
  std::shared_ptr<engine::Routine> current;  // the sequence itself
  std::string currentName;                   // for logs
};

class AgentStateContext {
 public:
  bool IsObsolete() const { return !nt || (!nt->pending && !nt->running); }
  std::string ToString() const;

  std::shared_ptr<NTAgentStateContext> nt;
};

// One level of an agent's behaviour. A higher level interrupts the lower ones. When an agent returns to a level, it
// begins again with that level's first state.
struct AgentExecutionData {
  std::shared_ptr<AgentLocation> spawnLoc;
  std::shared_ptr<AgentState> initialState, currentState;
  float lastUpdateTime = 0;
  std::int32_t frameCount = 0;  // updates of this level since SetCurrentState()
  std::vector<std::shared_ptr<AgentStateContext>> currentSeqContexts;
};

// What a character was doing before a conversation interrupted it.
struct AgentSequenceContext {
  engine::Vector2 currentPos, targetPos;
  float waypointTimer = 0;
  std::vector<std::shared_ptr<AgentCharacterActionBase>> characterContext;
};

// One of the townsfolk who act by themselves: the shopkeeper, the hairdresser, a visitor of the aquarium.
class AgentData : public engine::Watchable {
 public:
  AgentData();

  // Adds a level that begins with `state`, at the agent's current place. The sequences of the level below are dropped.
  void PushState(std::shared_ptr<AgentState> state);
  // Ends the current level. The level below begins again with its first state.
  void PopState();
  void SetCurrentState(std::shared_ptr<AgentState> state);

  InstanceID agentID;
  bool isTargetExists = false;  // its design lets it be in the town, and it has not been despawned since
  bool isTargetActive = false;  // its character is in the current scene
  engine::Ref<CharacterBase> character;
  std::vector<std::shared_ptr<AgentCharacterActionBase>> characterContext;
  std::shared_ptr<BehaviorTree::Blackboard> blackboard;
  std::shared_ptr<AgentStateContext> context, currentContext;
  std::shared_ptr<AgentExecutionData> currentExec;
  std::vector<std::shared_ptr<AgentExecutionData>> execStack;  // the lowest level first
  // Whether PopState() has been put off, and whether it may happen now. Nothing uses these so far.
  bool statePopSuspended = false;
  bool statePopResumed = false;
  // What the agent was doing before each open conversation.
  std::vector<std::shared_ptr<AgentSequenceContext>> sequenceContexts;
  std::deque<std::shared_ptr<AgentStateTaskBase>> pendingTaskQ;
  bool enableLog = false;

 private:
  void TellState();
};
