/*
 * Declares SpringManager to the engine's scene system under that name.
 */
#include "game/characters/SpringManager.h"

#include "engine/scene/Declare.h"

static const engine::Declares<SpringManager> declared("SpringManager");
