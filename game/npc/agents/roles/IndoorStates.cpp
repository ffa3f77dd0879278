/*
 * Drives the agents that live in rooms. A scene change either despawns the agent or leads to
 * OnCatchSceneChanged(), which spawns it at a point in the room. OnCatchSpawned() then makes a
 * keeper stand, or gives an aquarium visitor its coin cue and sets the flag that OnUpdate() needs
 * for its cycle of animations and short walks. The hairdresser also swaps sequences when the
 * beauty shop UI opens or closes.
 */
#include "game/npc/agents/roles/IndoorStates.h"

#include "engine/math/Random.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/characters/states/ActionStates.h"
#include "game/characters/states/BasicStates.h"
#include "game/data/DataManager.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/buildings/VisitorData.h"
#include "game/npc/EventParameters.h"
#include "game/npc/NPCManager.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/paths/TargetPos.h"
#include "game/world/rooms/InteriorManager.h"
#include "schema/design/Npc.h"
#include "schema/wire/Common.h"

namespace {

const InstanceID& RoomOfPlayer() { return DataManager::Instance().GetWorldScene().InteriorID; }

// Returns null if the manager knows no NPC for the agent, so callers check the result.
CharacterWidgetHolder* SignsOf(const AgentData& agent) {
  NPC* npc = NPCManager::Instance().GetNPC(agent.agentID);
  return npc ? npc->GetComponent<CharacterWidgetHolder>() : nullptr;
}

void RemoveRewardCue(const AgentData& agent) {
  if (auto* signs = SignsOf(agent)) signs->Despawn(CharacterUI3D::RewardCue);
}

}  // namespace

void IndoorState::OnCatch(const EventBase& eventData) {
  if (!EventParameters::Is(eventData, E_WORLD_EVENT::SCENE_CHANGED)) return RoleState::OnCatch(eventData);
  // Only the type of the room is compared, not the rest of its ID, so a move from one aquarium to
  // another still leads to a spawn.
  if (RoomOfPlayer().Type() != room) return NTAgentHelper::Despawn(*agentData);
  Log("Catch SceneChanged (Indoor)");
  OnCatchSceneChanged();
}

engine::Vector2 IndoorState::IndoorPos() const {
  auto place = Design()->IndoorPos();
  return place ? engine::Vector2{place->X(), place->Y()} : engine::Vector2{};
}

void IndoorState::SpawnAt(const InstanceID& interiorID, engine::Vector2 point) const {
  NTAgentHelper::SpawnAtIndoor(*agentData, interiorID, std::make_shared<Reactive::TargetPos>(point.x, point.y), false);
}

void KeeperState::OnCatchSpawned() { NTAgentHelper::Stand(*agentData, true, true, 3); }

void KeeperState::OnCatchSceneChanged() {
  engine::SceneObject* interior = InteriorManager::Instance().FindObject(RoomOfPlayer());
  engine::SceneObject* counter = interior ? interior->Find("SOCK/shopkeeper") : nullptr;
  // The counter has a physical position, which must be converted to a logic one; IndoorPos() is
  // passed on unconverted.
  SpawnAt({room, Design()->BuildingID(), 0},
          counter ? MathFunctions::GetLogicPosByPhysicPos(counter->Position()) : IndoorPos());
}

// Both UI events stop the running sequences first. Otherwise, if the player left during the
// one-second pause in MoveToMakeover(), that routine would still go on to start the haircut after
// the walk back had begun.
void NTAgentStateHairDesigner_Default::OnCatch(const EventBase& eventData) {
  if (EventParameters::Is(eventData, E_WORLD_EVENT::UI_STATE_BEAUTYSHOP_ENTER)) {
    NTAgentHelper::StopAllSequence(*agentData);
    NTAgentHelper::StartSequence(*agentData, MoveToMakeover(agentData), "MoveToMakeover");
  } else if (EventParameters::Is(eventData, E_WORLD_EVENT::UI_STATE_BEAUTYSHOP_LEAVE)) {
    NTAgentHelper::StopAllSequence(*agentData);
    NTAgentHelper::StartSequence(*agentData, BackToWelcomeStage(agentData, IndoorPos()), "BackToWelcomeStage");
  } else {
    KeeperState::OnCatch(eventData);
  }
}

// Static, with the agent as a parameter, so that the suspended routine does not use the state
// object.
engine::Routine NTAgentStateHairDesigner_Default::MoveToMakeover(engine::Ref<AgentData> agent) {
  NTAgentHelper::MoveTo(*agent, false, true, std::make_shared<Reactive::TargetPos>(-2.0f, -0.96f));
  co_yield NTAgentHelper::Routines::WaitUntilArrive(agent, true);
  co_yield engine::WaitForSeconds(1);
  NTAgentHelper::ChangeCharacterState<CharacterStateHairCut>(*agent);
}

engine::Routine NTAgentStateHairDesigner_Default::BackToWelcomeStage(engine::Ref<AgentData> agent,
                                                                     engine::Vector2 stage) {
  NTAgentHelper::ChangeCharacterState<CharacterStateIdle>(*agent);
  NTAgentHelper::MoveTo(*agent, false, true, std::make_shared<Reactive::TargetPos>(stage.x, stage.y));
  // Nothing is awaited here; co_return is what makes the function a coroutine.
  co_return;
}

void NTAgentStateAquariumVisitor_Default::OnEnter() {
  RoleState::OnEnter();
  if (agentData->isTargetExists) {
    // No spawn is requested for an agent that is already there, so the flag is set here to let
    // OnUpdate() work.
    spawned = true;
  } else {
    OnCatchSceneChanged();
  }
}

void NTAgentStateAquariumVisitor_Default::OnCatchSceneChanged() { SpawnAt(RoomOfPlayer(), IndoorPos()); }

void NTAgentStateAquariumVisitor_Default::OnCatchSpawned() {
  const DataManager& data = DataManager::Instance();
  // The early returns leave `spawned` as it was; after a fresh entry it stays false and OnUpdate()
  // does nothing.
  if (data.IsOutdoor()) return;
  auto aquarium = data.GetInterior<AquariumInteriorData>(RoomOfPlayer(), data.GetWorldScene().TownRefID);
  if (!aquarium) return;
  for (auto& visitor : aquarium->VisitorList) {
    if (!visitor->NpcRef || visitor->NpcRef->ID() != agentData->agentID.No()) continue;
    // With kLeastCoins at 10, a visitor with 10 coins gets the cue and one with 9 does not. The
    // loop ends at the first entry for this NPC in either case.
    if (auto* signs = SignsOf(*agentData); signs && visitor->Coin >= kLeastCoins) {
      rewardObj = signs->SpawnRewardCue(true);
      if (rewardObj) rewardObj->SetActive(true);
    }
    break;
  }
  spawned = true;
}

// Alternates between one clip and one walk, and takes a new step only when the character has
// arrived and is idle.
void NTAgentStateAquariumVisitor_Default::OnUpdate() {
  const CharacterBase* character = agentData->character.Get();
  if (!spawned || !character || !character->IsArrived(false)) return;
  if (character->GetCurrentCharacterState() != E_CHARACTER_STATE::IDLE) return;
  // One draw serves both choices: 0.6 gives 60 and picks "lookaround01", 0.3 gives 30 and picks
  // "lookaround02", while a walk needs a chance of at most 1, such as 0.8 from a draw of 0.008.
  float chance = engine::RandomValue() * 100;
  if (!std::exchange(playedAnim, true)) {
    const char* clip = chance > 50 ? "lookaround01" : "lookaround02";
    return NTAgentHelper::ChangeCharacterState<CharacterStatePlayAnim>(*agentData, std::string(clip), true);
  }
  // No point is drawn while the chance is above 1. If no point is found, `playedAnim` stays true
  // and a later frame tries again; after a walk has been ordered it is reset, so the next stop
  // begins with a clip.
  if (auto point = chance > 1 ? std::nullopt : DrawPointAround(true)) {
    MoveTo(false, false, *point);
    playedAnim = false;
  }
}

void NTAgentStateAquariumVisitor_Default::OnLeave() {
  RoleState::OnLeave();
  // The cue is reached through the agent's NPC, so it is removed before the despawn.
  RemoveRewardCue(*agentData);
  NTAgentHelper::Despawn(*agentData);
}

void NTAgentStateAquariumVisitor_Inactive::OnEnter() {
  PassiveState::OnEnter();
  RemoveRewardCue(*agentData);
}
