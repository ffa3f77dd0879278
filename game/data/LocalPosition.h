#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <cstdint>

// The place of a character, in a room or outdoors.
struct LocalPosition {
  // Whether the place is part of the shown scene: on this land, and in this room or outdoors.
  bool IsHere() const;
  bool IsOutdoor() const { return interiorID.Type() == IdentifierType::Undefined; }

  std::int32_t TownRefID = 0;
  InstanceID interiorID;
  float x = 0, y = 0, height = 0, angle = 0;
  Kivra::Blueprint::Direction direction{};
};
