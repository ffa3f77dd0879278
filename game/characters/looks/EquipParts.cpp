#include "game/characters/looks/EquipParts.h"

#include "engine/scene/Declare.h"

static const engine::Declares<EquipParts> declaredEquipParts("EquipParts");
