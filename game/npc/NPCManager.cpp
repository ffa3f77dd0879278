/*
 * Brings the town's NPCs into the scene and out of it, and passes the commands of agents on to
 * their characters. `dataSlots` holds the NpcData of the NPCs, with or without a character, while
 * `npcs` lists the characters that have been placed, including hidden ones. When an agent's place
 * or the scene changes, ApplySpawnLoc() compares the place with where the player is, and then
 * creates, shows, hides or destroys the character. Most commands change the NpcData first and then
 * let the character take its way of moving from there. A command for an agent without a listed
 * character does nothing.
 */
#include "game/npc/NPCManager.h"

#include "engine/pathfinding/FunnelModifier.h"
#include "engine/pathfinding/PathSeeker.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/looks/CharacterShadow.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/characters/states/BasicStates.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/core/pools/ObjectPoolManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/AgentLocation.h"
#include "game/data/town/CharacterAppearenceData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/LayerDef.h"
#include "game/npc/EventParameters.h"
#include "game/npc/NpcData.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/dialog/Talk.h"
#include "game/services/quests/QuestManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/paths/MoveTargets.h"
#include "game/world/paths/TargetPos.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitTouchable.h"
#include "schema/design/Building.h"
#include "schema/design/Npc.h"

#include <algorithm>

namespace {

constexpr float kNearestNpcWithin = 15;

// SetAgentDeactive() hides characters without taking them off `npcs`, so searches by position must
// filter the list with this.
bool IsSeen(const engine::Ref<NPC>& npc) {
  return npc && npc->isOutdoor == DataManager::Instance().IsOutdoor() && npc->object->IsActive();
}

// Null while the agent has no character. The cast relies on CreateNPC() having stored an NPC
// there.
NPC* CharacterOf(const NpcData& npcData) { return static_cast<NPC*>(npcData.npc.Get()); }

engine::SceneObject* BuildVillager(const Kivra::Blueprint::Npc& design) {
  auto* object = engine::SceneObject::New(design.BoneName() + " character");
  object->SetLayer(LayerDef::character);
  auto* npc = object->AddComponent<NPC>();
  object->AddComponent<Identity>()->Set(InstanceID{IdentifierType::Npc, design.ID(), 0}, design.ID());
  object->AddComponent<Talk>();
  npc->InitBones(design.BoneName(), design.Gender());
  npc->InitAnimation(design.AnimSets());
  // A speed of zero or less in the design means that it gives none, so the default is used: 2 for
  // walking and 4.5 for running.
  npc->walkSpeed = design.WalkSpeed() > 0 ? design.WalkSpeed() : 2;
  npc->runSpeed = design.RunSpeed() > 0 ? design.RunSpeed() : 4.5f;
  object->AddComponent<CharacterWidgetHolder>();
  object->AddComponent<CharacterShadow>();
  object->AddComponent<engine::PathSeeker>();
  object->AddComponent<engine::FunnelModifier>();
  object->AddComponent<TraitCoroutineQ>();
  object->AddComponent<TraitTouchable>();
  return object;
}

// For characters that are created without NpcData and so have no stored appearance. The looks come
// straight from the design.
CharacterAppearenceData PlainAppearance(const Kivra::Blueprint::Npc& design) {
  CharacterAppearenceData appearance;
  appearance.Initialize();
  appearance.SetHairColor(design.HairColorID());
  for (std::int32_t piece : {design.Hair(), design.Face(), design.Body(), design.HeadAcc(), design.BodyAcc(),
                             design.RightHand(), design.LeftHand()}) {
    appearance.SetEquipment(piece);
  }
  return appearance;
}

enum class Presence { Here, Elsewhere, AsItIs };

// Tells whether an agent at `location` belongs in the scene that the player is in. AsItIs makes
// ApplySpawnLoc() neither activate nor deactivate the agent.
Presence PresenceAt(const AgentLocation& location) {
  const DataManager& data = DataManager::Instance();
  if (!location.indoor) return data.IsOutdoor() ? Presence::Here : Presence::Elsewhere;
  const auto& tables = Designs();
  const InstanceID& here = data.GetWorldScene().InteriorID;
  auto hereNo = static_cast<std::int32_t>(here.No()), thereNo = static_cast<std::int32_t>(location.interiorID.No());

  auto shop = tables.Shop->Item(hereNo), itsShop = tables.Shop->Item(thereNo);
  // Shops are matched by type, not by number. If the player is in shop 3 and the agent's place is
  // shop 7, the agent is here as long as both have the same ShopType.
  if (shop && itsShop && here != InstanceID::InvalidID && shop->ShopType() == itsShop->ShopType()) {
    return Presence::Here;
  }
  // From here on, the kind of interior that the player is in decides. For the first three kinds,
  // the agent's own interior is not compared at all.
  switch (here.Type()) {
    case IdentifierType::HouseInterior:
    case IdentifierType::AquariumInterior:
    case IdentifierType::CraftShopInterior:
      return Presence::Here;
    case IdentifierType::BeautyShopInterior: {
      auto salon = tables.BeautyShop->Item(hereNo), itsSalon = tables.BeautyShop->Item(thereNo);
      // Salons are matched by group. If the groups differ or a salon is not in the table, the
      // character stays as it is, whether shown, hidden or absent.
      return salon && itsSalon && salon->GroupID() == itsSalon->GroupID() ? Presence::Here : Presence::AsItIs;
    }
    default:
      return Presence::Elsewhere;
  }
}

// Call this after the NPC's data has been given a new way of moving.
void BeginAnew(NPC& npc) {
  npc.ResetMove();
  npc.ChangeState(std::make_shared<CharacterStateIdle>());
}

}  // namespace

NPCManager::NPCManager() {
  WorldEventManager& events = WorldEventManager::Instance();
  // The handlers hold a bare `this` in subscriptions that last for the process, so the manager
  // must live as long.
  events.OnSceneBeforeChangingAsObservable().Subscribe([this] { OnSceneBeforeChanging(); }).ForTheProcess();
  events.OnScenePrepareAsObservable()
      .Subscribe([this](const WorldEventManager::Event& event) { OnScenePreparing(*event); })
      .ForTheProcess();
}

void NPCManager::Load() {
  LoadWaypoints();
  // Indoors, the slots are left alone. Filling them anew would replace the NpcData that existing
  // characters hold with fresh objects that know nothing of them.
  if (DataManager::Instance().IsOutdoor()) InitializeDataSlots();
}

void NPCManager::InitializeDataSlots() {
  dataSlots.Clear();
  for (auto& [key, design] : Designs().Npc->Records()) {
    // If several active records share an ID, the first one gets the slot and the others are
    // skipped.
    if (!design->Active() || dataSlots.FindIndex(design->ID()) >= 0) continue;
    dataSlots.Add(design->ID(), std::make_shared<NpcData>(InstanceID{IdentifierType::Npc, design->ID(), 0}, design));
  }
}

// Needs filled slots, so InitializeDataSlots() must have run before; with empty slots, no agent is
// added.
void NPCManager::RegisterAgents() {
  for (auto& [refID, slot] : dataSlots) AgentManager::Instance().AddAgent(slot->npcRef);
  AgentManager::Instance().AddIndividualRankingAgentSubscribe();
}

void NPCManager::UnloadTown(bool) {
  // Goes through a copy, because Unplace() takes the character off `npcs`. Null entries are
  // ignored there.
  for (auto& npc : std::vector(npcs)) Unplace(npc.Get());
  npcs.clear();
  // NPCs that found no place in this town are hidden, and not in `npcs`.
  for (auto& [refID, slot] : dataSlots) Unplace(CharacterOf(*slot));
  // The slots and the pool are cleared last, since Unplace() reaches the data through the
  // character and gives its waypoints back to the pool.
  dataSlots.Clear();
  waypointPool.Clear();
}

void NPCManager::ApplyQualitySetting() {
  for (auto& npc : npcs) {
    if (auto* shadow = npc ? npc->GetComponent<CharacterShadow>() : nullptr) shadow->InitShadow();
  }
}

void NPCManager::OnScenePreparing(const EventBase& event) {
  auto args = EventParameters::ValueAt<std::shared_ptr<SceneChangedEventArgs>>(event, 0);
  if (!args || args->sceneType != SceneType::Town) return;
  for (auto& [refID, slot] : dataSlots) {
    // Slots without a place are skipped here, because ApplySpawnLoc() would take them for
    // elsewhere and deactivate their agents.
    if (slot->spawnLoc()) ApplySpawnLoc(slot);
  }
}

void NPCManager::OnSceneBeforeChanging() {
  // The copy keeps the loop valid even if a change of state adds or removes a character.
  for (auto& npc : std::vector(npcs)) {
    if (npc) npc->ChangeState(std::make_shared<CharacterStateIdle>());
  }
}

// ---- Looking up townsfolk

NPCManager::Slot NPCManager::GetData(const InstanceID& npcID) const {
  // Relies on No() of an NPC's ID being the design ID, under which InitializeDataSlots() stored
  // the data.
  return dataSlots.Find(static_cast<std::int32_t>(npcID.No()));
}

// Finds hidden characters, too, but not one that has been created and not placed yet, as it is not
// in `npcs`.
NPC* NPCManager::GetNPC(const InstanceID& npcID) const {
  auto found = std::ranges::find_if(npcs, [&](auto& npc) { return npc && npc->npcData && npc->npcData->id == npcID; });
  return found == npcs.end() ? nullptr : found->Get();
}

NPC* NPCManager::GetNPC(std::int32_t npcRefID) const { return GetNPC(InstanceID{IdentifierType::Npc, npcRefID, 0}); }

NPC* NPCManager::FindSeen(engine::Vector2 logicPos, float within) const {
  NPC* nearest = nullptr;
  for (auto& npc : npcs) {
    // An unseen character gets the limit itself as its distance, so the next line rejects it. The
    // limit shrinks with each hit: starting from 15, a character at 12 is taken and lowers it to
    // 12, after which another at 12 is passed over. One at exactly 15 never counts.
    float distance = IsSeen(npc) ? engine::Distance(logicPos, npc->currentPosition) : within;
    if (distance >= within) continue;
    within = distance;
    nearest = npc.Get();
  }
  return nearest;
}

NPC* NPCManager::FindNearestNPC(engine::Vector2 logicPos) const { return FindSeen(logicPos, kNearestNpcWithin); }

bool NPCManager::IsExistNearNPC(engine::Vector2 logicPos, float distance) const {
  return FindSeen(logicPos, distance) != nullptr;
}

bool NPCManager::IsGridOccupied(int gridX, int gridY) const {
  GridPos cell(gridX, gridY);
  return std::ranges::any_of(npcs, [&](auto& npc) { return IsSeen(npc) && npc->CurrentGridPos() == cell; });
}

// The place is the first of the waypoints allocated to the NPC. Without a slot or waypoints,
// returns a default vector.
engine::Vector3 NPCManager::GetOutdoorSpawnLoc(std::int32_t npcRefID) const {
  Slot slot = dataSlots.Find(npcRefID);
  if (!slot || !slot->allocatedWaypoints || slot->allocatedWaypoints->data.empty()) return {};
  return MathFunctions::GetWorldPhysicPosByLogicPos(slot->allocatedWaypoints->data[0].XY(), 0);
}

// ---- Characters

NPC* NPCManager::CreateNPC(std::int32_t refID, const InstanceID& interiorID, const Slot& npcData) {
  auto design = Designs().Npc->Item(refID);
  if (!design) {
    DCon::LogWarning("Doesn't exist npc id");
    return nullptr;
  }
  // An object from the pool is preferred, and a new one is built only if the pool returns none.
  engine::SceneObject* object = ResourceHelper::LoadPool(E_POOL_TYPE::CharacterPart, static_cast<std::uint32_t>(refID));
  if (!object) object = BuildVillager(*design);
  auto* npc = object->GetComponent<NPC>();
  if (!npc) return nullptr;

  npc->SetNpcData(npcData);
  if (npcData) {
    npcData->id = {IdentifierType::Npc, design->ID(), 0};
    npcData->npcRef = design;
    // Character and data now point to each other. Unplace() and NPC::OnDestroy() cut this link
    // again.
    npcData->npc = npc;
  }
  CharacterHelper::ApplyOutfit(npcData ? *npcData->appearence : PlainAppearance(*design), npc);
  npc->isOutdoor = interiorID == InstanceID::InvalidID;
  // Lets NPC::Start() see whether a way of moving has been chosen in the meantime; if not, it sets
  // Fixed.
  npc->moveType = CharacterBase::MoveType::Undefined;
  object->SetParent(GameManager::Scene->CharacterGroup.Get(), false);
  object->SetLocalPosition({});
  return npc;
}

// Puts the character where its data says, shows it and adds it to `npcs`. It may be called again
// for a character that is already listed, to move it. Returns false only if there is no data.
bool NPCManager::Place(NPC& npc) {
  if (!npc.npcData) return false;
  NpcData& data = *npc.npcData;
  npc.object->SetActive(true);
  npc.isOutdoor = data.pos.IsOutdoor();
  engine::Vector2 point{data.pos.x, data.pos.y};
  float height = data.pos.height;
  // The data has no height for this place, so the ground below the point is measured.
  if (height == MathFunctions::InvalidHeight) {
    height = MathFunctions::GetRaycastHeightByLogicPos(point, LayerDef::maskForGroundHeight);
  }
  data.SetPosition(point, height, 0);
  npc.SetPosition(point);
  npc.standPos = point;  // otherwise the character would walk back to its old position
  npc.SetHeight(height);
  npc.SetAngle(data.pos.angle);
  npc.ForceUpdatePhysics();
  npc.ChangeState(std::make_shared<CharacterStateIdle>(), true);
  if (auto* shadow = npc.GetComponent<CharacterShadow>()) shadow->InitShadow();
  AddNPC(npc);

  // Quest signs belong to the player's own town. In other towns, a sign that the character still
  // carries is removed.
  if (DataManager::Instance().IsInMyTown()) {
    QuestManager::Instance().UpdateQuestCue(&npc);
  } else if (auto* signs = npc.GetComponent<CharacterWidgetHolder>()) {
    signs->Despawn(CharacterUI3D::QuestCue);
  }
  return true;
}

bool NPCManager::PlaceAtSpawnLoc(NPC& npc) {
  // The order matters: Place() reads the position that the update has just written. If the update
  // finds none, the character is not touched.
  return npc.npcData && npc.npcData->UpdatePositionFromSpawnLoc(waypointPool) && Place(npc);
}

bool NPCManager::PlaceOnRaft(NPC& npc, engine::SceneObject& seat, std::shared_ptr<CharacterState> state) {
  npc.isOutdoor = true;
  npc.object->SetActive(seat.IsActive());
  // On a hidden seat, the character is hidden as well, and it is neither attached nor listed. Its
  // state is not changed either.
  if (!seat.IsActive()) return false;
  npc.object->SetParent(&seat, false);
  npc.object->SetLocalPosition({});
  npc.object->SetLocalRotation({});
  npc.ChangeState(std::move(state), true);
  AddNPC(npc);
  return true;
}

// Moves the character alone. Its NpcData is not told, so the next ResetMove() brings back the way
// of moving and the standing position that are stored there.
void NPCManager::Teleport(std::int32_t npcRefID, const engine::SceneObject* target) {
  NPC* npc = GetNPC(npcRefID);
  if (!npc) return;
  bool isOutdoor = false;
  engine::Vector3 place = SceneHelper::GetPosInFrontOf(target, 5, isOutdoor);
  npc->moveType = CharacterBase::MoveType::Follow;
  npc->SetPosition(MathFunctions::GetLogicPosByPhysicPos(place));
  npc->SetHeight(MathFunctions::GetWorldHeightByPhysicPos(place));
  npc->ForceUpdatePhysics();
}

// Destroys the character and removes it from `npcs`, so callers must not be looping over that list
// itself. The NpcData stays in its slot.
void NPCManager::Unplace(NPC* npc) {
  if (!npc) return;
  ReleaseWaypoints(npc->npcData.get());
  // Without this, the slot would still point to the destroyed character, and ActivateAgent() would
  // try to show it instead of creating a new one.
  if (npc->npcData) npc->npcData->npc = nullptr;
  npc->OnFreeResource();
  npc->object->Destroy();
  RemoveNPC(*npc);
}

void NPCManager::AddNPC(NPC& npc) {
  // Place() runs again whenever an agent gets a new place, so the character may be listed already.
  if (std::ranges::count(npcs, engine::Ref(&npc)) == 0) npcs.push_back(&npc);
}

// Takes the character off the list without destroying it or cutting its link to the data. Returns
// null if it was not listed.
NPC* NPCManager::ReleaseNPC(NPC& npc) { return std::erase(npcs, engine::Ref(&npc)) > 0 ? &npc : nullptr; }

void NPCManager::ReleaseWaypoints(NpcData* npcData) {
  if (npcData) npcData->ReleaseWaypoints(waypointPool);
}

// ---- Agents appear and disappear

bool NPCManager::UpdateSpawnLoc(const AgentData& agentData) {
  Slot slot = GetData(agentData.agentID);
  if (!slot) return false;
  // An agent that is not executing anything has no place, which ApplySpawnLoc() treats as being
  // elsewhere.
  slot->SetSpawnLoc(agentData.currentExec ? agentData.currentExec->spawnLoc : nullptr);
  return ApplySpawnLoc(slot);
}

bool NPCManager::ApplySpawnLoc(const Slot& npcData) {
  Presence presence = npcData->spawnLoc() ? PresenceAt(*npcData->spawnLoc()) : Presence::Elsewhere;
  if (presence == Presence::Here) ActivateAgent(npcData);
  if (presence == Presence::Elsewhere) DeactivateAgent(npcData);

  // Looked up only now, because the calls above may have created or destroyed the character.
  NPC* npc = CharacterOf(*npcData);
  if (!npc || !npc->object->IsActive()) return false;
  // A character that is not loaded yet sends the event from OnSpawned() later.
  if (npc->Loaded) npc->NotifySpawn();
  return true;
}

bool NPCManager::ActivateAgent(const Slot& npcData) {
  NPC* npc = CharacterOf(*npcData);
  if (npc) {
    npc->object->SetActive(true);
    SetAgentActive(*npcData);
    // The place is still the same, so the character stays where it has walked to. Otherwise it
    // goes on to be placed anew, like one that has just been created.
    if (!npcData->spawnLocDirty) return true;
  } else {
    npc = CreateNPC(npcData->npcRef->ID(), DataManager::Instance().GetWorldScene().InteriorID, npcData);
    if (!npc) return false;
    npc->ImmediatePartsLoading = npcData->spawnLoc() && npcData->spawnLoc()->immediatePartsLoading;
  }
  // If no position can be found for the place, the agent is deactivated again, so that no
  // character is left standing at a meaningless spot.
  if (!PlaceAtSpawnLoc(*npc)) {
    DeactivateAgent(npcData);
    return false;
  }
  SetAgentActive(*npcData);
  return true;
}

void NPCManager::DeactivateAgent(const Slot& npcData) {
  if (NPC* npc = CharacterOf(*npcData)) {
    auto agent = AgentManager::Instance().GetAgent(npcData->id);
    // An outdoor character whose agent has isTargetExists set is only hidden, so that
    // ActivateAgent() can show it again without creating it.
    bool comesBack = npc->isOutdoor && agent && agent->isTargetExists;
    // An agent that leaves the town while its character is hidden loses the character, too. Otherwise it would be shown
    // again when the player goes outdoors.
    if (!comesBack && (npc->object->IsActive() || !npcData->spawnLoc())) Unplace(npc);
  }
  SetAgentDeactive(*npcData);
}

void NPCManager::SetAgentActive(const NpcData& npcData) {
  AgentManager::Instance().SetAgentActive(npcData.id, npcData.npc.Get());
}

void NPCManager::SetAgentDeactive(const NpcData& npcData) {
  // There is no character here if DeactivateAgent() has just destroyed it. The AgentManager is
  // told in either case.
  if (npcData.npc) npcData.npc->object->SetActive(false);
  AgentManager::Instance().SetAgentDeactive(npcData.id);
}

// ---- Commands of agents to their characters

void NPCManager::SetAgentPosition(const AgentData& agentData, engine::Vector2 pos) {
  NPC* npc = GetNPC(agentData.agentID);
  if (!npc) return;
  npc->SetPosition(pos);
  npc->ForceUpdatePhysics();
  npc->standPos = pos;
  // The next command takes the standing position from the data.
  npc->npcData->UpdatePosBack();
}

void NPCManager::SetAgentStand(const AgentData& agentData, bool lookAtPlayer, bool stepAwayFromPlayer, float range) {
  NPC* npc = GetNPC(agentData.agentID);
  if (!npc) return;
  npc->npcData->SetStandMode(lookAtPlayer, stepAwayFromPlayer, range);
  BeginAnew(*npc);
}

void NPCManager::SetAgentMoveTo(const AgentData& agentData, bool run, bool lookAtPlayer, const Target& target) {
  NPC* npc = GetNPC(agentData.agentID);
  if (!npc) return;
  engine::Vector3 place;
  npc->npcData->SetMoveToMode(run, lookAtPlayer, target, place, false);
  // Must come before MoveTo(), because ResetMove() stops the current path and would end the new
  // one as well.
  BeginAnew(*npc);
  // The move type stays Undefined if the target is of a kind that has no position.
  if (npc->npcData->moveType != CharacterBase::MoveType::Undefined) npc->MoveTo(place);
}

void NPCManager::SetAgentMoveAlong(const AgentData& agentData, CharacterBase::WaypointPlayMode playMode,
                                   bool connectStartPos, const Target& target) {
  NPC* npc = GetNPC(agentData.agentID);
  if (!npc) return;
  npc->npcData->SetMoveAlongMode(playMode, connectStartPos, target, waypointPool);
  BeginAnew(*npc);
}

void NPCManager::SetAgentFollow(const AgentData& agentData, bool run, const Target& target) {
  NPC* npc = GetNPC(agentData.agentID);
  if (!npc) return;
  // The target has to go through the data, since NPC::Follow() only logs an error. ResetMove()
  // then copies it to the character.
  npc->npcData->SetFollowMode(run, target);
  BeginAnew(*npc);
}

void NPCManager::SetAgentLookAt(const AgentData& agentData, const Target& target, bool step) {
  NPC* npc = GetNPC(agentData.agentID);
  if (!npc) return;
  float angle = 0;
  // The casts below rely on targetType matching the real type of the target.
  if (target.targetType == Reactive::Targets::Direction) {
    Kivra::Blueprint::Direction direction{};
    Parse(static_cast<const Reactive::TargetDirection&>(target).direction, direction);
    angle = MathFunctions::GetAngleFromDirection(direction);
  } else if (target.targetType == Reactive::Targets::Pos) {
    auto& place = static_cast<const Reactive::TargetPos&>(target);
    angle = MathFunctions::GetTargetAngle(*npc, {place.x, place.y});
  } else if (target.targetType == Reactive::Targets::Player) {
    CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
    if (!player) return;
    angle = MathFunctions::GetTargetAngle(*npc, player->currentPosition);
  } else if (target.targetType != Reactive::Targets::Object) {
    return DCon::LogError("Not implemented!");
  }
  // With `step`, turning is a state of its own and replaces the current one. Without it, the
  // character gets a new target angle and its state goes on.
  if (step) {
    npc->ChangeState(std::make_shared<CharacterStateTurn>(angle));
  } else {
    npc->targetAngle = angle;
    npc->directionChanged = true;
  }
}

void NPCManager::SetAgentChangeState(const AgentData& agentData, std::shared_ptr<CharacterState> state) {
  // If the agent has no listed character, the state is dropped and not kept for later.
  if (NPC* npc = GetNPC(agentData.agentID)) npc->ChangeState(std::move(state));
}
