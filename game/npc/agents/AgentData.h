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

// What one of the townsfolk does, such as keeping the shop. The script has the say; this is the handle of it.
class AgentState {
 public:
  std::string ID() const;
  std::string GroupID() const;
  std::int32_t Level() const;
  std::int32_t WaitEventMask() const;

  std::shared_ptr<INTAgentState> nt;
};

// A sequence of a state: first it waits to be started, then it runs, and then it is obsolete.
struct NTAgentStateContext {
  void Clear() { *this = {}; }
  void SetRunning() { pending = false, running = true; }

  bool pending = false;
  bool running = false;
  engine::RoutineHandle ctrl;                // drives the sequence
  std::shared_ptr<engine::Routine> current;  // the sequence itself
  std::string currentName;                   // for logs
};

class AgentStateContext {
 public:
  bool IsObsolete() const { return !nt || (!nt->pending && !nt->running); }
  std::string ToString() const;

  std::shared_ptr<NTAgentStateContext> nt;
};

// A level of what an agent does. Higher ones interrupt it; then it begins again with its first state.
struct AgentExecutionData {
  std::shared_ptr<AgentLocation> spawnLoc;
  std::shared_ptr<AgentState> initialState, currentState;
  float lastUpdateTime = 0;
  std::int32_t frameCount = 0;  // since the current state began
  std::vector<std::shared_ptr<AgentStateContext>> currentSeqContexts;
};

// Where a character was, and was going, before a sequence took it over.
struct AgentSequenceContext {
  engine::Vector2 currentPos, targetPos;
  float waypointTimer = 0;
  std::vector<std::shared_ptr<AgentCharacterActionBase>> characterContext;
};

// One of the townsfolk who act by themselves: the shopkeeper, the hairdresser, a visitor of the aquarium.
class AgentData : public engine::Watchable {
 public:
  AgentData();

  // Begins a new level in the place where the agent is. What ran below is given up.
  void PushState(std::shared_ptr<AgentState> state);
  // Ends the current level.
  void PopState();
  void SetCurrentState(std::shared_ptr<AgentState> state);

  InstanceID agentID;
  bool isTargetExists = false;  // there is a place where it appears
  bool isTargetActive = false;  // it is there
  engine::Ref<CharacterBase> character;
  std::vector<std::shared_ptr<AgentCharacterActionBase>> characterContext;
  std::shared_ptr<BehaviorTree::Blackboard> blackboard;
  std::shared_ptr<AgentStateContext> context, currentContext;
  std::shared_ptr<AgentExecutionData> currentExec;
  std::vector<std::shared_ptr<AgentExecutionData>> execStack;  // the current one is the last
  // The end of the current level has been put off, and may come now.
  bool statePopSuspended = false;
  bool statePopResumed = false;
  std::vector<std::shared_ptr<AgentSequenceContext>> sequenceContexts;  // a stack
  std::deque<std::shared_ptr<AgentStateTaskBase>> pendingTaskQ;
  bool enableLog = false;

 private:
  void TellState();
};
