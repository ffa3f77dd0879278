#include "game/npc/NPCManager.h"

#include "engine/platform/Log.h"

bool NPCManager::IsGridOccupied(int, int) const {
  engine::Pending("NPCManager.IsGridOccupied");
  return false;
}
