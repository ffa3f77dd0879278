#include "game/world/buildings/BuildingManager.h"

#include "engine/platform/Log.h"

PhysicalObject* BuildingManager::FindHouse() const {
  engine::Pending("BuildingManager.FindHouse");
  return nullptr;
}
