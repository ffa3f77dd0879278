#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <cstdint>

// Where somebody stands, in a room or outdoors.
struct LocalPosition {
  // On the page of the town and in the room, or the open, that is shown.
  bool IsHere() const;
  bool IsOutdoor() const { return interiorID.Type() == IdentifierType::Undefined; }

  std::int32_t TownRefID = 0;
  InstanceID interiorID;
  float x = 0, y = 0, height = 0, angle = 0;
  Kivra::Blueprint::Direction direction{};
};
