#pragma once

#include "engine/scene/Scene.h"

// What is far away is loaded once it has been seen, and nothing is seen while nothing is drawn. So before the first
// picture of a town that was played in the dark, this loads all that still waits. It lets frames pass.
void CatchUpLoading(void (*letFramePass)() = engine::Scenes::RunFrame);
