/*
 * Holds one parcel as plain values: Set() fills in everything except the grid position, which
 * SetPos() supplies.
 */
#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/wire/Forward.h"

// A parcel that a player has left in the town.
class PackageData {
 public:
  static constexpr bool IsOutdoor = true;

  void Set(std::int64_t packageID, std::int32_t townRefID, Kivra::PackageState state, Kivra::PackageItemState itemState,
           engine::DateTime removeAt);
  void SetPos(const Kivra::GrPos& pos);

  std::int64_t PackageID = 0;
  std::int32_t TownRefID = 0;
  ::GridPos GridPos;
  // The braces start both states at the value zero, so they are defined even before Set().
  Kivra::PackageState State{};
  Kivra::PackageItemState ItemState{};
  engine::DateTime RemoveAt;
};
