#include "game/characters/looks/CharacterWidgetHolder.h"

#include "engine/scene/Declare.h"

static const engine::Declares<CharacterWidgetHolder> declaredCharacterWidgetHolder("CharacterWidgetHolder");
