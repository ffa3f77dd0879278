#pragma once

#include "engine/scene/Scene.h"

// Loads everything that is still waiting to be loaded. Call this before the first picture of a town that was played
// without drawing, because distant objects only load after they have been seen. Runs frames meanwhile.
void CatchUpLoading(void (*letFramePass)() = engine::Scenes::RunFrame);
