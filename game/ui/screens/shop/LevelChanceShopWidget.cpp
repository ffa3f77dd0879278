#include "game/ui/screens/shop/LevelChanceShopWidget.h"

#include "engine/scene/Declare.h"

static const engine::Declares<LevelChanceShopWidget, PopupBaseType1> declaredLevelChanceShopWidget(
    "LevelChanceShopWidget");
