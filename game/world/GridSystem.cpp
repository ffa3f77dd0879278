/*
 * Hands the heat map request to engine::Pending by name and leaves the passed map untouched.
 */
#include "game/world/GridSystem.h"

#include "engine/platform/Log.h"

void GridSystem::GenerateEmptinessHeatMapForCharacter(bool, engine::OrderedMap<GridPos, float>&, int, int, int, int) {
  engine::Pending("GridSystem.GenerateEmptinessHeatMapForCharacter");
}
