#include "game/world/traits/TraitVisibility.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TraitVisibility> declaredTraitVisibility("TraitVisibility");
