/*
 * Registers the component under the name "SpringManager" and does nothing else.
 */
#include "game/characters/looks/SpringManager.h"

#include "engine/scene/Declare.h"

static const engine::Declares<SpringManager> declaredSpringManager("SpringManager");
