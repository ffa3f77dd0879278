/*
 * Registers HairIconSlot under its own name, without fields or operations.
 */
#include "game/ui/framework/popups/HairIconSlot.h"

#include "engine/scene/Declare.h"

static const engine::Declares<HairIconSlot> declaredHairIconSlot("HairIconSlot");
