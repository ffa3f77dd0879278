#include "game/npc/NPCManager.h"

#include "engine/platform/Log.h"

bool NPCManager::IsGridOccupied(int, int) const {
  engine::Pending("NPCManager.IsGridOccupied");
  return false;
}

std::shared_ptr<Waypoints> NPCManager::GetOutdoorSpawnLoc(std::int32_t) const {
  engine::Pending("NPCManager.GetOutdoorSpawnLoc");
  return nullptr;
}

CharacterBase* NPCManager::FindNearestNPC(engine::Vector2) const {
  engine::Pending("NPCManager.FindNearestNPC");
  return nullptr;
}
