#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/ManagerBase.h"

#include <cstdint>
#include <memory>

class CharacterBase;
struct Waypoints;

// The townsfolk. (The beginning of it.)
class NPCManager final : public ManagerBase<NPCManager> {
 public:
  // Nobody when they are all far away.
  CharacterBase* FindNearestNPC(engine::Vector2 logicPos) const;
  // Those of the town; and what they do by themselves.
  void Load();
  void RegisterAgents();
  // Nobody when that one is not in the town.
  CharacterBase* GetNPC(std::int32_t npcRefID) const;
  bool IsGridOccupied(int gridX, int gridY) const;
  // The player has chosen another quality.
  void ApplyQualitySetting();
  // The path that one of them holds; nothing when it holds none.
  std::shared_ptr<Waypoints> GetOutdoorSpawnLoc(std::int32_t npcRefID) const;
};
