/*
 * Runs the behaviour of the agents, each of which has a stack of levels with one current state. An
 * update first works off the queued tasks, then delivers the stored events, and finally updates
 * the states of active agents and starts their pending sequences as routines. Switching states
 * follows one order: ExecuteLeave(), the change in AgentData, ExecuteEnter(). The old state's
 * sequences are thus stopped before the new state begins. The class also stores the last commands
 * to each character, so that they can be repeated after a conversation.
 */
#include "game/npc/agents/AgentManager.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/jobs/JobRunner.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/events/IndividualRankingTime.h"
#include "game/data/town/AgentLocation.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/ParseNumber.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/containers/FindBy.h"
#include "game/npc/TriggerManager.h"
#include "game/npc/agents/AgentCharacterActions.h"
#include "game/npc/agents/AgentTasks.h"
#include "game/npc/agents/roles/IndoorStates.h"
#include "game/npc/agents/roles/MasterWorkState.h"
#include "game/npc/agents/roles/OutdoorStates.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/npc/variables/Variables.h"
#include "game/text/PaddedString.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/design/Npc.h"
#include "schema/text/World.h"
#include "schema/wire/IndividualRanking.h"

#include <algorithm>

namespace {

// Expands to one entry per type, keyed by that type's StateID, with a function that makes such a
// state for an agent. A state can be found by its ID once its type is in the list in
// PrepareAgentStateFactory(). `std::less<>` permits lookups by string_view without building a
// string.
template <class... States>
std::map<std::string, AgentManager::StateFactory, std::less<>> FactoriesOf() {
  return {{std::string(States::StateID),
           [](AgentData& agent) -> std::shared_ptr<INTAgentState> { return std::make_shared<States>(agent); }}...};
}

// Returns a shared_ptr, which keeps the state alive if it replaces itself while it is being called.
std::shared_ptr<INTAgentState> StateOf(const AgentData& agent) {
  return agent.currentExec && agent.currentExec->currentState ? agent.currentExec->currentState->nt : nullptr;
}

// Sequences count even when the queue is empty, because DoTasks() also removes the finished ones.
bool HasTasks(const AgentData& agent) {
  return !agent.pendingTaskQ.empty() || (agent.currentExec && !agent.currentExec->currentSeqContexts.empty());
}

std::string DisplayNameOf(const InstanceID& agentID) {
  if (agentID.Type() == IdentifierType::Npc) {
    auto design = Designs().Npc->Item(static_cast<std::int32_t>(agentID.No()));
    return design ? BlueprintExtensions::L10N(design)->ExtName() : "";
  }
  auto avatar = GetOrNull(DataManager::Instance().Avatars, agentID.No());
  return agentID.Type() == IdentifierType::Avatar && avatar ? avatar->Nickname.Value() : "";
}

}  // namespace

void AgentManager::Awake() {
  // A second call keeps the existing runner, on which sequences may already be running.
  if (!runner) {
    auto* object = engine::SceneObject::New("Agent");
    GameManager::Scene->AttachRunner(object);
    runner = object->AddComponent<JobRunner>();
  }
  PrepareAgentStateFactory();
}

void AgentManager::PrepareAgentStateFactory() {
  if (!stateFactories.empty()) return;
  stateFactories =
      FactoriesOf<NTAgentStateInactive, NTAgentStateIndoorShopkeeper_Default, NTAgentStateHairDesigner_Default,
                  NTAgentStateCraftShopKeeper_Default, NTAgentStateAquariumVisitor_Default,
                  NTAgentStateAquariumVisitor_Inactive, NTAgentStateOutdoorFixed_Default, NTAgentStateOutdoorFixed_Move,
                  NTAgentStateOutdoorFixed_NonExists, NTAgentStateOutdoorFixed_RunAndDisappear,
                  NTAgentStateOutdoorFixed_EventQuest, NTAgentStateOutdoorFollow_Default, NTAgentStateEventShop_Default,
                  NTAgentStateMasterWorkActive>();
}

void AgentManager::UnloadTown(bool) {
  // The routines have to stop before the agents go, because states are built with a reference to
  // their agent.
  UnloadGame();
  agents.clear();
}

void AgentManager::UnloadGame() {
  if (runner) runner->StopAllRoutines();
  whileInTown_.Clear();
}

// ---- Every frame

void AgentManager::Update() {
  UIState state = UIManager::Instance().GetCurrentState();
  // In these UI states nothing advances here. Tasks stay queued and events stay stored until a
  // later update gets past this line.
  if (state == UIState::Idle || state == UIState::Transition || state == UIState::Dialog) return;
  ForEachAgent(&AgentManager::DoTasks, HasTasks);
  if (AgentEventStorage& events = TriggerManager::Instance().AgentEvents; events.GetCount() > 0) {
    ForEachAgent(&AgentManager::DeliverEvents, [](const AgentData&) { return true; });
    // Reset after the loop, so that each agent can pick from the same events.
    events.Reset();
  }
  ForEachAgent(&AgentManager::Advance, [](const AgentData& agent) { return agent.isTargetActive; });
}

// Goes by index and reads the size anew, so a step may add agents without breaking the loop. The
// step gets its own shared_ptr, which keeps the agent alive even if it is removed from the list
// meanwhile. Exceptions are caught for each agent, so that one failure does not cost the others
// their turn.
void AgentManager::ForEachAgent(void (AgentManager::*step)(const Agent&), bool (*isConcerned)(const AgentData&)) {
  for (std::size_t i = 0; i < agents.size(); i++) {
    if (!isConcerned(*agents[i])) continue;
    try {
      (this->*step)(Agent(agents[i]));
    } catch (...) {
      engine::LogException("an agent");
    }
  }
}

void AgentManager::DoTasks(const Agent& agent) {
  bool hadTasks = !agent->pendingTaskQ.empty();
  bool isStateOver = false;  // if true, the old state's remaining tasks for sequences are skipped
  while (!agent->pendingTaskQ.empty()) {
    auto task = std::move(agent->pendingTaskQ.front());
    // The task leaves the queue before it runs, so one that throws is not tried again in the next
    // update.
    agent->pendingTaskQ.pop_front();
    // For the queue StartSequence A, ChangeState, StartSequence B, the first goes to the old
    // state's level, while B finds a null level here and is dropped. It would otherwise run under
    // a state that did not ask for it.
    auto level = isStateOver ? nullptr : agent->currentExec;
    switch (task->taskType) {
      case AgentStateTasks::StartSequence:
        if (level) level->currentSeqContexts.push_back(static_cast<AgentStateTaskStartSequence&>(*task).context);
        break;
      case AgentStateTasks::StopSequence:
        if (level) std::erase(level->currentSeqContexts, static_cast<AgentStateTaskStopSequence&>(*task).context);
        break;
      case AgentStateTasks::StopAllSequences:
        if (level) StopAllSequences(*level);
        break;
      case AgentStateTasks::ChangeState:
        // This overload replaces the state on the current level without comparing levels, unlike
        // the one that takes an InstanceID.
        ChangeState(*agent, static_cast<AgentStateTaskChangeState&>(*task).id);
        isStateOver = true;
        break;
      case AgentStateTasks::Despawn:
        Despawn(*agent);
        isStateOver = true;
        break;
      case AgentStateTasks::None:
        break;
    }
  }
  // Sent once for the whole queue, and not at all if the agent was visited just because of its
  // sequences.
  if (hadTasks) WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::AGENT_PENDING_TASK_PROCESSED, {agent});
  if (agent->currentExec) {
    // The level is read again, as the tasks may have changed it. Finished sequences have cleared
    // their contexts and are dropped from the list here.
    std::erase_if(agent->currentExec->currentSeqContexts, [](auto& sequence) { return sequence->IsObsolete(); });
  }
}

void AgentManager::DeliverEvents(const Agent& agent) {
  auto state = StateOf(*agent);
  if (!state) return;
  // The mask is read once, but ExecuteCatch() looks the state up for each event. If an event
  // causes a change of state, the new state receives the rest of this selection.
  for (auto& [kind, event] : TriggerManager::Instance().AgentEvents.Select(EventBits{state->WaitEventMask()})) {
    ExecuteCatch(*agent, *event);
  }
}

void AgentManager::Advance(const Agent& agent) {
  const DialogManager& dialogs = DialogManager::Instance();
  // While the player talks with this agent, its state is not updated and no pending sequence is
  // started. Sequences that are already running are not stopped here.
  if (!StateOf(*agent) || (dialogs.DialogNow() && dialogs.DialogTalkerID == agent->agentID)) return;
  ExecuteUpdate(*agent);
  // OnUpdate() may have deactivated the agent or changed its level, so both are checked again.
  if (!agent->isTargetActive || !agent->currentExec) return;
  // Walks a copy, so that the list may change while sequences are being started. RunSequence()
  // ends the pending phase, which keeps a sequence from being started twice.
  for (auto& sequence : std::vector(agent->currentExec->currentSeqContexts)) {
    if (auto context = sequence->nt; context && context->pending) context->ctrl = YieldRoutine(RunSequence(context));
  }
}

// ---- Agents

void AgentManager::AddAgent(const std::shared_ptr<Kivra::Blueprint::Npc>& npcRef) {
  if (npcRef->DefaultAgentState().empty()) return;
  auto agent = std::make_shared<AgentData>();
  agent->agentID = {IdentifierType::Npc, npcRef->ID(), 0};
  SetStaticVariables(*agent->blackboard, *agent, npcRef);
  agents.push_back(agent);
  // Has to follow SetStaticVariables(), because the condition is evaluated on the blackboard that
  // was filled there.
  CheckExistence(*npcRef, *agent);
  // The first state is pushed later, in a job. By then the agent may be gone, or another one may
  // have its ID after the town was loaded again, so the job checks that the list still holds this
  // very object.
  JobHelper::Push([this, agent = engine::Ref(agent.get()), npcRef] {
    if (agent && GetAgent(agent->agentID).get() == agent.Get()) PushState(*agent, npcRef->DefaultAgentState());
  });
}

void AgentManager::SetStaticVariables(BehaviorTree::Blackboard& blackboard, AgentData& agentData,
                                      const std::shared_ptr<Kivra::Blueprint::Npc>& npcRef) {
  blackboard.SetStaticVar(BVariableName::NpcRef, std::make_shared<NpcRefVariable>(npcRef));
  SetScriptVariables(blackboard);
  blackboard.SetStaticVar(BVariableName::Agent, std::make_shared<AgentVariable>(agentData));
}

// An empty condition means that the agent exists. If a condition cannot be evaluated, the flag
// keeps its value, which is false for a new agent, and an error is logged.
void AgentManager::CheckExistence(const Kivra::Blueprint::Npc& npcRef, AgentData& agentData) {
  if (npcRef.ExistenceCond().empty()) {
    agentData.isTargetExists = true;
  } else if (auto exists = agentData.blackboard->GetBoolFromExpr(npcRef.ExistenceCond())) {
    agentData.isTargetExists = exists->Value;
  } else {
    ACon::LogError("Check out ExistenceCond: {} NpcRefID={}", npcRef.ExistenceCond(), npcRef.ID());
  }
}

void AgentManager::AddIndividualRankingAgentSubscribe() {
  // Drops what an earlier call has bound to this scope, so that calling again does not leave two
  // subscriptions.
  whileInTown_.Clear();
  auto onAnnounced = [this](const std::shared_ptr<Kivra::IndividualRanking>& match) {
    UpdateRankingHost();
    if (!match) return;
    for (engine::DateTime change : {match->StartTime(), match->EndTime()}) {
      // A time that has passed needs no timer, since UpdateRankingHost() has just run. In the
      // middle of a match, just the end time gets one.
      if (change <= ServerNow()) continue;
      TimerManager::Instance().LazyRunAt(change, [this] { UpdateRankingHost(); }).EndWith(whileInTown_);
    }
  };
  DataManager::Instance().CurrentIndividualRanking.Subscribe(onAnnounced).EndWith(whileInTown_);
}

// Brings the host in line with whether a match is running. `rankingLevel_` remembers the level
// that was pushed for the match, which is how repeated calls avoid pushing a second one.
void AgentManager::UpdateRankingHost() {
  if (!DataManager::Instance().IsInMyTown()) return;
  Agent host = GetAgent({IdentifierType::Npc, IndividualRankingMatch::NpcID, 0});
  auto design = Designs().Npc->Item(IndividualRankingMatch::NpcID);
  if (!host || !design) return;
  if (!IndividualRankingMatch::IsRunning()) {
    auto level = std::exchange(rankingLevel_, {}).lock();
    // The host runs away just if the level from the match is still on its stack. After the
    // exchange `rankingLevel_` is empty, so another call finds nothing and does not send it away
    // again.
    if (std::ranges::count(host->execStack, level) > 0) {
      ChangeState(*host, NTAgentStateOutdoorFixed_RunAndDisappear::StateID);
    }
    return;
  }
  CheckExistence(*design, *host);
  JobHelper::Push([this, host = engine::Ref(host.get()), design] {
    if (!host || GetAgent(host->agentID).get() != host.Get()) return;
    // Checked inside the job, because two calls may both have queued a job before the first one
    // ran.
    if (std::ranges::count(host->execStack, rankingLevel_.lock()) > 0) return;
    PushState(*host, design->DefaultAgentState());
    // Held weakly, so it does not keep a level alive that has been popped.
    rankingLevel_ = host->currentExec;
  });
}

AgentManager::Agent AgentManager::GetAgent(const InstanceID& agentID) const {
  return FindBy(agents, &AgentData::agentID, agentID);
}

// The text "12" means the NPC with ID 12, and the result is null if that NPC is not an agent here.
// Text that is not a number means the given agent itself.
AgentManager::Agent AgentManager::GetActor(std::string_view actor, const Agent& agentData) const {
  std::int32_t refID = 0;
  return TryParseNumber(actor, refID) ? GetAgent({IdentifierType::Npc, refID, 0}) : agentData;
}

void AgentManager::SetAgentActive(const InstanceID& agentID, CharacterBase* character) {
  Agent agent = GetAgent(agentID);
  if (!agent) return;
  agent->character = character;
  // The character and the flag are both set before the event goes out, so listeners find the agent
  // ready.
  agent->isTargetActive = true;
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::AGENT_ACTIVATED, {agent});
}

// The agent stays in the list with its levels. It is no longer updated, but its tasks and events
// are still handled.
void AgentManager::SetAgentDeactive(const InstanceID& agentID) {
  Agent agent = GetAgent(agentID);
  if (!agent) return;
  agent->character = nullptr;
  agent->isTargetActive = false;
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::AGENT_DEACTIVATED, {agent});
}

void AgentManager::Despawn(AgentData& agentData) {
  // Even an agent that is absent and hidden may have a place where it would appear again. Then this place has to be
  // removed.
  bool hasPlace = agentData.currentExec && agentData.currentExec->spawnLoc;
  if (!agentData.isTargetExists && !agentData.isTargetActive && !hasPlace) return;
  if (agentData.currentExec) agentData.currentExec->spawnLoc = nullptr;
  agentData.isTargetExists = false;
  // Comes after the place and the flag are cleared, since it is given the agent as it now stands.
  NPCManager::Instance().UpdateSpawnLoc(agentData);
  // A level that interrupted another ends with the despawn. The lowest level stays, so the agent
  // still has a state.
  if (agentData.execStack.size() > 1) PopStateNow(agentData);
}

// ---- States

std::shared_ptr<AgentState> AgentManager::FindState(AgentData& agentData, std::string_view id) const {
  auto factory = stateFactories.find(id);
  if (factory == stateFactories.end()) {
    ACon::LogError("Cannot find state ID={} in {}'s resources", id, agentData.agentID.ToString());
    return nullptr;
  }
  // A new state is made on each call, so one state object is not shared between levels or agents.
  return std::make_shared<AgentState>(factory->second(agentData));
}

void AgentManager::PushState(const InstanceID& agentID, std::string_view id) {
  if (Agent agent = GetAgent(agentID)) PushState(*agent, id);
}

void AgentManager::PushState(AgentData& agentData, std::string_view id) {
  // Must come before the push, because it finds the state to leave through `currentExec`, which
  // the push replaces. The same order holds in PopStateNow() and ChangeState().
  ExecuteLeave(agentData);
  agentData.PushState(FindState(agentData, id));
  ExecuteEnter(agentData);
}

void AgentManager::PopState(const InstanceID& agentID) {
  if (Agent agent = GetAgent(agentID)) PopStateNow(*agent);
}

void AgentManager::PopStateNow(AgentData& agentData) {
  // The lowest level cannot be popped, so an agent that has begun its first state does not end up
  // without one.
  if (agentData.execStack.size() < 2) return;
  ExecuteLeave(agentData);
  agentData.PopState();
  ExecuteEnter(agentData);
}

void AgentManager::ChangeState(const InstanceID& agentID, std::string_view id) {
  Agent agent = GetAgent(agentID);
  if (!agent) return;
  auto current = StateOf(*agent);
  if (!current) return ACon::LogWarning("Current agent state is null (@ChangeState): NextID={}", id);
  // Made just to compare levels and then thrown away. PushState() and ChangeState() make the state
  // that is really used.
  auto probe = FindState(*agent, id);
  if (!probe) return DCon::LogError("Not found: StateID={}", id);
  // If the agent is at level 1 and the wanted state has level 2, it is pushed on top. If the agent
  // is at 2 and the state has 1, the top level is popped, and the state then replaces the one
  // below. That one is entered by the pop and left again right away. Equal levels simply replace
  // the state.
  if (current->Level() < probe->Level()) return PushState(*agent, id);
  if (current->Level() > probe->Level()) PopStateNow(*agent);
  ChangeState(*agent, id);
}

void AgentManager::ChangeState(AgentData& agentData, std::string_view id) {
  ExecuteLeave(agentData);
  agentData.SetCurrentState(FindState(agentData, id));
  ExecuteEnter(agentData);
}

std::string AgentManager::GetCurrentState(const InstanceID& agentID) const {
  Agent agent = GetAgent(agentID);
  auto state = agent ? StateOf(*agent) : nullptr;
  return state ? state->ID() : "";
}

void AgentManager::ExecuteEnter(AgentData& agentData) {
  if (auto state = StateOf(agentData)) state->OnEnter();
}

void AgentManager::ExecuteLeave(AgentData& agentData) {
  auto state = StateOf(agentData);
  if (!state) return;
  // The sequences stop before OnLeave(), so none of them continues after the state has tidied up.
  // `currentExec` is set here, since StateOf() has returned a state.
  StopAllSequences(*agentData.currentExec);
  state->OnLeave();
}

void AgentManager::ExecuteUpdate(AgentData& agentData) {
  auto state = StateOf(agentData);
  if (!state || !agentData.isTargetActive) return;
  agentData.currentExec->lastUpdateTime = static_cast<float>(engine::Clock::Time());
  // Counted before the call, so a state sees 1 in its first update after SetCurrentState().
  agentData.currentExec->frameCount++;
  state->OnUpdate();
}

void AgentManager::ExecuteCatch(AgentData& agentData, const EventBase& eventData) {
  if (auto state = StateOf(agentData)) state->OnCatch(eventData);
}

// ---- Routines

engine::RoutineHandle AgentManager::YieldRoutine(engine::Routine routine) {
  // Without a runner the routine is dropped and the handle is empty.
  return runner ? runner->StartRoutine(std::move(routine)) : engine::RoutineHandle();
}

engine::Routine AgentManager::RunSequence(std::shared_ptr<NTAgentStateContext> context) {
  context->SetRunning();
  // Holds the routine itself. If the sequence causes its own state to be left, StopAllSequences()
  // clears the context, and without this pointer the routine could be destroyed in the middle of a
  // step.
  std::shared_ptr<engine::Routine> sequence = context->current;
  try {
    while (sequence && sequence->Step()) co_yield engine::SamePause(*sequence);
  } catch (...) {
    engine::LogException("an agent's sequence");
  }
  // Also reached after an exception, so a failed sequence counts as obsolete and DoTasks() removes
  // it.
  context->Clear();
}

void AgentManager::StopAllSequences(AgentExecutionData& state) {
  // The list is emptied first, so the loop is not disturbed if stopping a sequence changes it.
  for (auto& sequence : std::exchange(state.currentSeqContexts, {})) {
    if (!sequence->nt) continue;
    // Has to come before Clear(), which resets `ctrl` and with it the means to stop the routine.
    sequence->nt->ctrl.Stop();
    sequence->nt->Clear();
  }
}

// ---- The last commands to an agent's character

void AgentManager::StoreCharacterAction(AgentData& agentData, std::shared_ptr<AgentCharacterActionBase> action) {
  auto& actions = agentData.characterContext;
  AgentCharacterActions type = action->actionType;
  // Starting from MoveTo, a LookAt gives MoveTo, LookAt. Another LookAt replaces the last one, and
  // a ChangeState is added as a third. A Stand then clears all three and remains alone. The list
  // is therefore the shortest part of the history that is repeated, beginning with the last
  // movement or stand.
  if (type == AgentCharacterActions::LookAt || type == AgentCharacterActions::ChangeState) {
    while (!actions.empty() && actions.back()->actionType == type) actions.pop_back();
  } else {
    actions.clear();
  }
  actions.push_back(std::move(action));
}

void AgentManager::SaveCharacterContext(AgentData& agentData) {
  const CharacterBase* character = agentData.character.Get();
  if (!character) return;
  // The command list is copied, so commands stored during the conversation do not alter what is
  // restored. Contexts form a stack, and RestoreCharacterContext() takes the latest.
  agentData.sequenceContexts.push_back(std::make_shared<AgentSequenceContext>(
      character->currentPosition, character->targetPosition, character->waypointTimer, agentData.characterContext));
}

void AgentManager::RestoreCharacterContext(AgentData& agentData) {
  if (agentData.sequenceContexts.empty()) return;
  // Taken off the stack before the commands are applied, so each context is restored once at most.
  auto saved = std::move(agentData.sequenceContexts.back());
  agentData.sequenceContexts.pop_back();
  for (auto& action : saved->characterContext) action->Apply(agentData);
  // Set after the commands, so that the saved value stands even if one of them starts the walk
  // afresh.
  if (agentData.character) agentData.character->waypointTimer = saved->waypointTimer;
}

void AgentManager::PrintAgentStates() const {
  auto print = [](const std::string& line) { Core::Debug::Log(Core::Channel::Dev, line); };
  const PaddedString dashes("");
  std::string rule = fmt::format("{0:L15} | {0:L5} | {0:L25} | {0:L20} | {0:L20} | ", dashes);
  print(fmt::format("{:>15} | {:>5} | {:>25} | {:>20} | {:>20} | ", "Name", "RefID", "State", "Seq", "SpawnLoc"));
  print(rule);
  std::vector<Agent> sorted = agents;
  // Lists active agents first and otherwise keeps their order. It works on a copy, so the order in
  // which agents are updated does not change.
  std::ranges::stable_partition(sorted, &AgentData::isTargetActive);
  for (const Agent& agent : sorted) {
    std::string sequences, place;
    if (auto& level = agent->currentExec) {
      for (auto& sequence : level->currentSeqContexts) sequences += sequence->ToString() + " ";
      if (level->spawnLoc) place = level->spawnLoc->ToString();
    }
    const InstanceID& id = agent->agentID;
    print(fmt::format("[{}]{:-15} | {:>5} | {:>25} | {:>20} | {:>20} |[-]", agent->isTargetActive ? "FFFFFF" : "AAAAAA",
                      PaddedString(DisplayNameOf(id)), id.Type() == IdentifierType::Npc ? id.No() : 0,
                      GetCurrentState(id), sequences, place));
  }
  print(rule);
}
