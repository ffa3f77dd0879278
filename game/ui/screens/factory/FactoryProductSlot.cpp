#include "game/ui/screens/factory/FactoryProductSlot.h"

#include "engine/scene/Declare.h"

static const engine::Declares<FactoryProductSlot> declaredFactoryProductSlot("FactoryProductSlot");
