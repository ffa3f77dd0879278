/*
 * Declares EquipParts to the engine's scene system under that name.
 */
#include "game/characters/EquipParts.h"

#include "engine/scene/Declare.h"

static const engine::Declares<EquipParts> declared("EquipParts");
