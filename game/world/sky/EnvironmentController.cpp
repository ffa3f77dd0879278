#include "game/world/sky/EnvironmentController.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<EnvironmentController> declaredEnvironmentController("EnvironmentController");

void EnvironmentController::ApplyEnvironment(E_SKY_STATE) { engine::Pending("EnvironmentController.ApplyEnvironment"); }
