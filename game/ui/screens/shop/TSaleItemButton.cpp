#include "game/ui/screens/shop/TSaleItemButton.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TSaleItemButton> declaredTSaleItemButton("TSaleItemButton", [](auto& type) {
  type.Field("onClick", &TSaleItemButton::onClick);
});
