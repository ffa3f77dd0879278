/*
 * Makes the component known to the engine under the name "EnvironmentController".
 */
#include "game/world/EnvironmentController.h"

#include "engine/scene/Declare.h"

static const engine::Declares<EnvironmentController> declared("EnvironmentController");
