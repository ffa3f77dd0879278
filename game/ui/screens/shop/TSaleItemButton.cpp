#include "game/ui/screens/shop/TSaleItemButton.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TSaleItemButton> declared("TSaleItemButton", [](auto& type) {
  type.Field("onClick", &TSaleItemButton::onClick);
});
