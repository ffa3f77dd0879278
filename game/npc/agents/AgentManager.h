#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"
#include "game/npc/agents/AgentData.h"
#include "schema/design/Forward.h"

#include <map>
#include <string_view>

class EventBase;
class JobRunner;

// Runs the townsfolk who act by themselves. Each of them is an agent with a stack of levels. Each level has a state,
// which is chosen by its name (see roles/RoleState.h). Update() lets the agents do their tasks, passes them the events
// that they wait for, and updates their states.
class AgentManager final : public ManagerBase<AgentManager>, public IUpdatable {
 public:
  using Agent = std::shared_ptr<AgentData>;
  using StateFactory = std::shared_ptr<INTAgentState> (*)(AgentData&);

  void Awake() override;
  void Update() override;
  void UnloadTown(bool switchTown) override;
  void UnloadGame() override;

  // -- Agents. Townsfolk whose design names no state do not become agents.
  void AddAgent(const std::shared_ptr<Kivra::Blueprint::Npc>& npcRef);
  // Keeps the host of the delivery contest in the player's own town while a contest runs.
  void AddIndividualRankingAgentSubscribe();
  Agent GetAgent(const InstanceID& agentID) const;
  Agent GetData(const InstanceID& instanceID) const { return GetAgent(instanceID); }
  // Returns the agent whose design has the number in `actor`, or `agentData` if `actor` is not a number.
  Agent GetActor(std::string_view actor, const Agent& agentData) const;
  const std::vector<Agent>& Agents() const { return agents; }
  void SetAgentActive(const InstanceID& agentID, CharacterBase* character);
  void SetAgentDeactive(const InstanceID& agentID);
  void Despawn(AgentData& agentData);
  static void CheckExistence(const Kivra::Blueprint::Npc& npcRef, AgentData& agentData);
  static void SetStaticVariables(BehaviorTree::Blackboard& blackboard, AgentData& agentData,
                                 const std::shared_ptr<Kivra::Blueprint::Npc>& npcRef);

  // -- States. Nothing happens if there is no agent with `agentID`.
  void PrepareAgentStateFactory();
  std::shared_ptr<AgentState> FindState(AgentData& agentData, std::string_view id) const;
  void PushState(const InstanceID& agentID, std::string_view id);
  void PushState(AgentData& agentData, std::string_view id);
  // These end the current level, unless it is the lowest.
  void PopState(const InstanceID& agentID);
  void PopStateNow(AgentData& agentData);
  // With an agent's ID, this also changes to the level of the new state. With an AgentData, it stays on the current
  // level.
  void ChangeState(const InstanceID& agentID, std::string_view id);
  void ChangeState(AgentData& agentData, std::string_view id);
  // Returns an empty string if the agent has no state.
  std::string GetCurrentState(const InstanceID& agentID) const;

  // -- Routines. They end when the town is unloaded.
  engine::RoutineHandle YieldRoutine(engine::Routine routine);
  void StopRoutine(engine::RoutineHandle handle) { handle.Stop(); }
  void StopAllSequences(AgentExecutionData& state);

  // -- The last commands to an agent's character. They are repeated after a conversation.
  void StoreCharacterAction(AgentData& agentData, std::shared_ptr<AgentCharacterActionBase> action);
  void SaveCharacterContext(AgentData& agentData);
  void RestoreCharacterContext(AgentData& agentData);

  // Prints a table of all agents, for the developer console.
  void PrintAgentStates() const;

 private:
  void ExecuteEnter(AgentData& agentData);
  void ExecuteLeave(AgentData& agentData);
  void ExecuteUpdate(AgentData& agentData);
  void ExecuteCatch(AgentData& agentData, const EventBase& eventData);
  static engine::Routine RunSequence(std::shared_ptr<NTAgentStateContext> context);

  // Calls `step` for all agents that `isConcerned` picks. Exceptions are logged, so that the other agents go on.
  void ForEachAgent(void (AgentManager::*step)(const Agent&), bool (*isConcerned)(const AgentData&));
  void DoTasks(const Agent& agent);
  void DeliverEvents(const Agent& agent);
  void Advance(const Agent& agent);
  void UpdateRankingHost();

  std::vector<Agent> agents;
  std::map<std::string, StateFactory, std::less<>> stateFactories;
  engine::Ref<JobRunner> runner;
  engine::SubscriptionSet whileInTown_;
  std::weak_ptr<AgentExecutionData> rankingLevel_;
};
