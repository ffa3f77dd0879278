#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"

#include <cstdint>

// A numbered place in the town where wild land, shellfish and treasure boxes appear.
class FieldSlot final : public engine::Component {
 public:
  GridPos GetGridPos() const;

  std::int32_t slotIndex = 0;
  std::int32_t levelLimit = 1;  // the level from which the slot is used
  std::int32_t grade = 1;
  engine::Vector2 dimension{1, 1};           // in cells
  Kivra::Blueprint::Direction direction{1};  // of the object on the slot; the default is south
  bool customPivot = false;
  engine::Vector2 pivotOffset;
};
