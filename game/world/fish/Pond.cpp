#include "game/world/fish/Pond.h"

#include "engine/scene/Declare.h"

static const engine::Declares<Pond> declaredPond("Pond");
