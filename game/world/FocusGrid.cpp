/*
 * Hands the mesh request to engine::Pending by name and uses no argument.
 */
#include "game/world/FocusGrid.h"

#include "engine/platform/Log.h"

void FocusGrid::GenerateMesh(float, float, int) { engine::Pending("FocusGrid.GenerateMesh"); }
