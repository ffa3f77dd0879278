#pragma once

#include "game/core/ManagerBase.h"

#include <cstdint>
#include <memory>

struct Waypoints;

// The townsfolk. (The beginning of it.)
class NPCManager final : public ManagerBase<NPCManager> {
 public:
  bool IsGridOccupied(int gridX, int gridY) const;
  // The path that one of them holds; nothing when it holds none.
  std::shared_ptr<Waypoints> GetOutdoorSpawnLoc(std::int32_t npcRefID) const;
};
