/*
 * Registers the marker component with the engine by name; it has no fields to declare.
 */
#include "game/world/effects/IgnoreElementOutline.h"

#include "engine/scene/Declare.h"

static const engine::Declares<IgnoreElementOutline> declaredIgnoreElementOutline("IgnoreElementOutline");
