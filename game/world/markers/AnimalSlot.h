#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/grid/GridPos.h"

#include <cstdint>

// A numbered place in the town where wild animals appear.
class AnimalSlot final : public engine::Component {
 public:
  GridPos GetGridPos() const;

  std::int32_t slotIndex = 0;
  std::int32_t levelLimit = 1;  // the owner's level from which on animals come here
};
