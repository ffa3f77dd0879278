#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

// Shows what something costs, and buys it. (The beginning of it.)
class TSaleItemButton final : public engine::Component {
 public:
  engine::Event onClick;  // the purchase itself, once the player can pay
};
