#include "game/world/grid/FocusGrid.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<FocusGrid> declaredFocusGrid("FocusGrid");

void FocusGrid::GenerateMesh(float, float, int) { engine::Pending("FocusGrid.GenerateMesh"); }
