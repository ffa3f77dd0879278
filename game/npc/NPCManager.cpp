#include "game/npc/NPCManager.h"

#include "engine/platform/Log.h"

void NPCManager::Load() { engine::Pending("NPCManager.Load"); }
void NPCManager::RegisterAgents() { engine::Pending("NPCManager.RegisterAgents"); }
CharacterBase* NPCManager::GetNPC(std::int32_t) const {
  engine::Pending("NPCManager.GetNPC");
  return nullptr;
}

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

void NPCManager::ApplyQualitySetting() { engine::Pending("NPCManager.ApplyQualitySetting"); }
