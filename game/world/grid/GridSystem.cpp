#include "game/world/grid/GridSystem.h"

#include "engine/platform/Log.h"

Grid* GridSystem::GetGrid(bool, GridPos) {
  engine::Pending("GridSystem.GetGrid");
  return nullptr;
}
void GridSystem::GenerateEmptinessHeatMapForCharacter(bool, engine::OrderedMap<GridPos, float>&, int, int, int, int) {
  engine::Pending("GridSystem.GenerateEmptinessHeatMapForCharacter");
}
bool GridSystem::IsWalkable(bool, int, int) {
  engine::Pending("GridSystem.IsWalkable");
  return true;
}
void GridSystem::LoadOutdoor(std::int32_t) { engine::Pending("GridSystem.LoadOutdoor"); }
