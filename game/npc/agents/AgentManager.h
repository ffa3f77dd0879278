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

// Runs the townsfolk who act by themselves. Each is an agent with a stack of levels, and on each level a state that is
// chosen by its name (roles/RoleState.h has them). In each frame the agents do their tasks, hear the events that they
// wait for, and go on with their states and sequences.
class AgentManager final : public ManagerBase<AgentManager>, public IUpdatable {
 public:
  using Agent = std::shared_ptr<AgentData>;
  using StateFactory = std::shared_ptr<INTAgentState> (*)(AgentData&);

  void Awake() override;
  void Update() override;
  void UnloadTown(bool switchTown) override;
  void UnloadGame() override;

  // -- Agents. One whose design names no state is none.
  void AddAgent(const std::shared_ptr<Kivra::Blueprint::Npc>& npcRef);
  // The one who runs the match of deliveries comes when a match begins.
  void AddIndividualRankingAgentSubscribe();
  Agent GetAgent(const InstanceID& agentID) const;
  Agent GetData(const InstanceID& instanceID) const { return GetAgent(instanceID); }
  // The agent that a script names by its design's number; otherwise the script's own.
  Agent GetActor(std::string_view actor, const Agent& agentData) const;
  const std::vector<Agent>& Agents() const { return agents; }
  void SetAgentActive(const InstanceID& agentID, CharacterBase* character);
  void SetAgentDeactive(const InstanceID& agentID);
  void Despawn(AgentData& agentData);
  static void CheckExistence(const Kivra::Blueprint::Npc& npcRef, AgentData& agentData);
  static void SetStaticVariables(BehaviorTree::Blackboard& blackboard, AgentData& agentData,
                                 const std::shared_ptr<Kivra::Blueprint::Npc>& npcRef);

  // -- States. Nothing happens for an id that is no agent's.
  void PrepareAgentStateFactory();
  std::shared_ptr<AgentState> FindState(AgentData& agentData, std::string_view id) const;
  void PushState(const InstanceID& agentID, std::string_view id);
  void PushState(AgentData& agentData, std::string_view id);
  // Never the lowest level.
  void PopState(const InstanceID& agentID);
  void PopStateNow(AgentData& agentData);
  // On the level that the state asks for; the second one on the current level.
  void ChangeState(const InstanceID& agentID, std::string_view id);
  void ChangeState(AgentData& agentData, std::string_view id);
  // Empty when it has none.
  std::string GetCurrentState(const InstanceID& agentID) const;

  // -- Routines. They all end with the town.
  engine::RoutineHandle YieldRoutine(engine::Routine routine);
  void StopRoutine(engine::RoutineHandle handle) { handle.Stop(); }
  void StopAllSequences(AgentExecutionData& state);

  // -- What its character was told last, to be taken up again after a conversation.
  void StoreCharacterAction(AgentData& agentData, std::shared_ptr<AgentCharacterActionBase> action);
  void SaveCharacterContext(AgentData& agentData);
  void RestoreCharacterContext(AgentData& agentData);

  // A table of all agents, for the developer's console.
  void PrintAgentStates() const;

 private:
  void ExecuteEnter(AgentData& agentData);
  void ExecuteLeave(AgentData& agentData);
  void ExecuteUpdate(AgentData& agentData);
  void ExecuteCatch(AgentData& agentData, const EventBase& eventData);
  static engine::Routine RunSequence(std::shared_ptr<NTAgentStateContext> context);

  // What one of them throws does not hold up the others.
  void ForEachAgent(void (AgentManager::*step)(const Agent&), bool (*isConcerned)(const AgentData&));
  void DoTasks(const Agent& agent);
  void DeliverEvents(const Agent& agent);
  void Advance(const Agent& agent);
  void OnRankingBegun();

  std::vector<Agent> agents;
  std::map<std::string, StateFactory, std::less<>> stateFactories;
  engine::Ref<JobRunner> runner;
  engine::SubscriptionSet whileInTown_;
  std::weak_ptr<AgentExecutionData> rankingLevel_;
};
