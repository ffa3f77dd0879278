#pragma once

#include "game/foundation/grid/InstanceID.h"

// The player's place in the world: the town and, indoors, the building and the room.
struct WorldSceneData {
  bool IsOutdoor() const { return InteriorID.No() == 0; }

  std::int64_t TownID = 0;
  std::int32_t TownRefID = 0;
  InstanceID BuildingID;
  std::int32_t BuildingRefID = 0;
  InstanceID InteriorID;
  std::int32_t InteriorRefID = 0;
  std::int64_t InteriorOwnerID = 0;
};
