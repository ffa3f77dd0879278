/*
 * Registers the empty marker component under the name HairIconSlot, for templates.
 */
#include "game/ui/screens/avatar/HairIconSlot.h"

#include "engine/scene/Declare.h"

static const engine::Declares<HairIconSlot> declaredHairIconSlot("HairIconSlot");
