#pragma once

#include "game/core/ManagerBase.h"

// The townsfolk. (The beginning of it.)
class NPCManager final : public ManagerBase<NPCManager> {
 public:
  bool IsGridOccupied(int gridX, int gridY) const;
};
