#include "game/ui/screens/shop/ChanceShopWidget.h"

#include "engine/scene/Declare.h"

static const engine::Declares<ChanceShopWidget, PopupBaseType1> declaredChanceShopWidget("ChanceShopWidget");
