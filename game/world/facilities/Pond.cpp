/*
 * Declares Pond to the engine under the name "Pond".
 */
#include "game/world/facilities/Pond.h"

#include "engine/scene/Declare.h"

static const engine::Declares<Pond> declared("Pond");
