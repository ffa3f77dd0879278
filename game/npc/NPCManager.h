#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/npc/NPC.h"
#include "game/npc/WaypointPool.h"

class AgentData;
class AgentLocation;
class XMLReader;
struct InstanceID;
namespace Reactive {
class TargetBase;
}

// The townsfolk of the town that is shown. Each has a slot of data for as long as the town lasts, and a character while
// its agent wants it where the player is.
class NPCManager final : public ManagerBase<NPCManager> {
 public:
  using Slot = std::shared_ptr<NpcData>;
  using Target = Reactive::TargetBase;

  NPCManager();

  // These do nothing in a room.
  void Load();
  void LoadWaypoints();
  // Adds the routes of such a file. One that cannot be read is left out, with a warning.
  void ReadWaypoints(std::string_view text, std::string_view fileName);
  void ReadWaypoints(const XMLReader& reader, std::string_view fileName);
  void InitializeDataSlots();
  void RegisterAgents();
  void UnloadTown(bool switchTown) override;
  // The player has chosen another quality.
  void ApplyQualitySetting();

  // -- Who is where. Nothing for one who is not there.
  const KVList<std::int32_t, Slot>& GetDataList() const { return dataSlots; }
  Slot GetData(const InstanceID& npcID) const;
  // Those who are placed, also while they are hidden.
  const std::vector<engine::Ref<NPC>>& GetNPCList() const { return npcs; }
  NPC* GetNPC(const InstanceID& npcID) const;
  NPC* GetNPC(std::int32_t npcRefID) const;
  // Of those who can be seen.
  NPC* FindNearestNPC(engine::Vector2 logicPos) const;
  bool IsExistNearNPC(engine::Vector2 logicPos, float distance) const;
  bool IsGridOccupied(int gridX, int gridY) const;
  // Where the route begins that it holds; the zero vector when it holds none.
  engine::Vector3 GetOutdoorSpawnLoc(std::int32_t npcRefID) const;

  // -- Characters.
  NPC* CreateNPC(std::int32_t refID, const InstanceID& interiorID, const Slot& npcData);
  bool Place(NPC& npc);
  // Where its slot's spawn location says. False when that is not where the player is.
  bool PlaceAtSpawnLoc(NPC& npc);
  bool PlaceOnRaft(NPC& npc, engine::SceneObject& seat, std::shared_ptr<CharacterState> state);
  // In front of the target.
  void Teleport(std::int32_t npcRefID, const engine::SceneObject* target);
  void Unplace(NPC* npc);
  void AddNPC(NPC& npc);
  void RemoveNPC(NPC& npc) { ReleaseNPC(npc); }
  NPC* ReleaseNPC(NPC& npc);
  void ReleaseWaypoints(NpcData* npcData);

  // -- Agents come and go. True when the character can be seen afterwards.
  bool UpdateSpawnLoc(const AgentData& agentData);
  bool ApplySpawnLoc(const Slot& npcData);
  bool ActivateAgent(const Slot& npcData);
  void DeactivateAgent(const Slot& npcData);
  void SetAgentActive(const NpcData& npcData);
  void SetAgentDeactive(const NpcData& npcData);

  // -- What agents tell their characters. Nothing happens for one that is not placed.
  void SetAgentPosition(const AgentData& agentData, engine::Vector2 pos);
  void SetAgentStand(const AgentData& agentData, bool lookAtPlayer, bool stepAwayFromPlayer, float range);
  void SetAgentMoveTo(const AgentData& agentData, bool run, bool lookAtPlayer, const Target& target);
  void SetAgentMoveAlong(const AgentData& agentData, CharacterBase::WaypointPlayMode playMode, bool connectStartPos,
                         const Target& target);
  void SetAgentFollow(const AgentData& agentData, bool run, const Target& target);
  void SetAgentLookAt(const AgentData& agentData, const Target& target, bool step);
  void SetAgentChangeState(const AgentData& agentData, std::shared_ptr<CharacterState> state);

  WaypointPool waypointPool;

 private:
  NPC* FindSeen(engine::Vector2 logicPos, float within) const;
  void OnScenePreparing(const EventBase& event);
  void OnSceneBeforeChanging();

  std::vector<engine::Ref<NPC>> npcs;
  KVList<std::int32_t, Slot> dataSlots;  // by design
};
