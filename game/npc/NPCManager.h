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

// The townsfolk of the town that is shown. Each of them has an NpcData until the town is unloaded. Its character is
// shown while its agent wants to be where the player is, and is hidden or missing otherwise.
class NPCManager final : public ManagerBase<NPCManager> {
 public:
  using Slot = std::shared_ptr<NpcData>;
  using Target = Reactive::TargetBase;

  NPCManager();

  // Both do nothing indoors.
  void Load();
  void LoadWaypoints();
  // Adds the routes of a waypoint file. Routes that cannot be read are skipped, with a warning.
  void ReadWaypoints(std::string_view text, std::string_view fileName);
  void ReadWaypoints(const XMLReader& reader, std::string_view fileName);
  void InitializeDataSlots();
  void RegisterAgents();
  void UnloadTown(bool switchTown) override;
  // Called after the graphics quality has been set.
  void ApplyQualitySetting();

  // -- Looking up townsfolk. GetData() and GetNPC() return nullptr for those who are not there.
  const KVList<std::int32_t, Slot>& GetDataList() const { return dataSlots; }
  Slot GetData(const InstanceID& npcID) const;
  // Returns all characters that are placed, including hidden ones.
  const std::vector<engine::Ref<NPC>>& GetNPCList() const { return npcs; }
  NPC* GetNPC(const InstanceID& npcID) const;
  NPC* GetNPC(std::int32_t npcRefID) const;
  // These three ignore hidden characters.
  NPC* FindNearestNPC(engine::Vector2 logicPos) const;
  bool IsExistNearNPC(engine::Vector2 logicPos, float distance) const;
  bool IsGridOccupied(int gridX, int gridY) const;
  // Returns where the NPC's current route begins, or the zero vector if it has no route.
  engine::Vector3 GetOutdoorSpawnLoc(std::int32_t npcRefID) const;

  // -- Characters.
  NPC* CreateNPC(std::int32_t refID, const InstanceID& interiorID, const Slot& npcData);
  bool Place(NPC& npc);
  // Places the character where its NpcData says that it appears. Returns false if the player is elsewhere, or the place
  // cannot be found.
  bool PlaceAtSpawnLoc(NPC& npc);
  bool PlaceOnRaft(NPC& npc, engine::SceneObject& seat, std::shared_ptr<CharacterState> state);
  // Moves the NPC in front of `target`.
  void Teleport(std::int32_t npcRefID, const engine::SceneObject* target);
  void Unplace(NPC* npc);
  void AddNPC(NPC& npc);
  void RemoveNPC(NPC& npc) { ReleaseNPC(npc); }
  NPC* ReleaseNPC(NPC& npc);
  void ReleaseWaypoints(NpcData* npcData);

  // -- Agents appear and disappear. The functions return true if the character can be seen afterwards.
  bool UpdateSpawnLoc(const AgentData& agentData);
  bool ApplySpawnLoc(const Slot& npcData);
  bool ActivateAgent(const Slot& npcData);
  void DeactivateAgent(const Slot& npcData);
  void SetAgentActive(const NpcData& npcData);
  void SetAgentDeactive(const NpcData& npcData);

  // -- Commands of agents to their characters. They do nothing if the character is not placed.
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
  KVList<std::int32_t, Slot> dataSlots;  // by the number of the design
};
