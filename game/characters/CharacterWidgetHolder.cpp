/*
 * Declares CharacterWidgetHolder to the engine by name during static initialisation.
 */
#include "game/characters/CharacterWidgetHolder.h"

#include "engine/scene/Declare.h"

static const engine::Declares<CharacterWidgetHolder> declared("CharacterWidgetHolder");
